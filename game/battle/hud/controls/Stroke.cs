namespace Tideward.Battles.Hud;

/// <summary>
/// A press of a key, or of its button on the gamepad, that acts when it ends. One that began on a page, in a talk or for another
/// purpose belongs there, and does nothing here when it is let go.
/// </summary>
internal sealed class Stroke(Key key, Key pad)
{
    private bool counts, isDown;

    public bool Begins => Input.WentDown(key) || Input.WentDown(pad);

    public bool Ends => counts && HasGoneUp;

    /// <summary>Whether it has been let go since it began, wherever that was noticed. True once.</summary>
    public bool TakeLetGo()
    {
        var isHeld = Input.IsHeld(key) || Input.IsHeld(pad);
        var isLetGo = isDown && !isHeld;
        isDown = isHeld && (isDown || counts);
        return isLetGo;
    }

    private bool HasGoneUp => Input.WentUp(key) || Input.WentUp(pad);

    /// <summary>Called in each frame, before the others are asked.</summary>
    /// <param name="isHeard">A press that began now would be meant for this.</param>
    public void Follow(bool isHeard)
    {
        if (Begins)
            counts = isHeard;
        else if (!HasGoneUp)
            counts &= Input.IsHeld(key) || Input.IsHeld(pad);
    }
}
