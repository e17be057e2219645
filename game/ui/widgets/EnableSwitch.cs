namespace Tideward.UI;

/// <summary>Shows exactly one of a list of nodes.</summary>
public sealed class EnableSwitch : Component
{
    public Node[] SwitchTargets = [];

    /// <summary>False, and nothing changes, when there is no such target.</summary>
    public bool SetActive(int target)
    {
        if (target < 0 || target >= SwitchTargets.Length)
            return false;
        foreach (var node in SwitchTargets)
            node.Active = false;
        SwitchTargets[target].Active = true;
        return true;
    }
}
