namespace Tideward.Engine.UI;

/// <summary>Check buttons of which at most one is on.</summary>
public sealed class CheckGroup : Component
{
    private readonly List<CheckButton> members = [];

    /// <summary>Whether the player may switch off the one that is on.</summary>
    public bool AllowNone { get; set; }

    internal void Join(CheckButton button)
    {
        if (!members.Contains(button))
            members.Add(button);
        if (button.IsOn)
            TurnOffAllBut(button);
    }

    internal void Leave(CheckButton button) => members.Remove(button);

    internal void TurnOffAllBut(CheckButton kept)
    {
        foreach (var member in members.ToArray())
        {
            if (member != kept)
                member.IsOn = false;
        }
    }
}
