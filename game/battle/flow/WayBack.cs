namespace Tideward.Battles.Flow;

/// <summary>
/// Where the player goes after a battle: the page that the stage belongs to, unless whoever launched it says otherwise.
/// </summary>
public class WayBack
{
    static WayBack() => World.Resetting += () => Current = new WayBack();

    public static WayBack Current { get; set; } = new();

    /// <summary>Starts to load the page while the result is still on the screen.</summary>
    public virtual void PreLoad() { }

    public virtual IEnumerator<Wait> Show(bool win) => throw new NotImplementedException("the way back to the chapter page");
}
