namespace Tideward.Battles.Flow;

/// <summary>
/// What a battle and a story ask of the pages, which lie on the floor above them and can't be seen from here. That floor has the
/// one subclass.
/// </summary>
public abstract class FloorAbove
{
    public static FloorAbove Instance { get; } = (FloorAbove)Activator.CreateInstance(TypeCatalog.All(typeof(FloorAbove)).Single())!;

    /// <summary>
    /// The control that a hint waits for while it stops time. No other may act, or the hint could hang. Null when no hint does.
    /// </summary>
    public abstract Component? AwaitedControl { get; }

    /// <summary>The point of the page, in pixels, at which the player sees the stage that she is about to fight on.</summary>
    public abstract Vector2 SortiePoint { get; }

    /// <summary>Starts a stage with the first team, at once. Null if a battle is starting already.</summary>
    public abstract Routine? StartStage(int stageId);

    public abstract void ShowSettings();

    /// <summary>Shows the result over the battle, if it has one to show, and leads out.</summary>
    public abstract void ShowResult(Outcome outcome);

    /// <summary>Leads out at once.</summary>
    public abstract void SkipResult(Outcome outcome);

    /// <summary>Introduces a pilot who has come aboard.</summary>
    public abstract IEnumerator<Wait> Welcome(ProtoViewItem award);

    /// <summary>Shows a hint once it is timely, until the player has done what it asks.</summary>
    /// <returns>False if there is no tutorial; <paramref name="done"/> is not called then.</returns>
    public abstract bool Teach(StagePartData.BattleGuide hint, Action done);
}
