namespace Tideward.Battles.Hud;

/// <summary>Marks a part of a cut-in that must not be seen mirrored when its pilot faces left: above all, writing.</summary>
public sealed class BattleCloseupMirror : Component
{
    /// <summary>Flips the part by its scale; otherwise it is turned round.</summary>
    public bool isScale;

    private bool isMirrored;

    public void SetMirror(bool mirrored = true)
    {
        if (mirrored == isMirrored)
            return;
        isMirrored = mirrored;
        if (isScale)
            Node.LocalScale *= new Vector3(-1, 1, 1);
        else
            Node.LocalAngles += new Vector3(0, 180, 0);
    }
}
