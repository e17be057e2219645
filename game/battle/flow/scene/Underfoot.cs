namespace Tideward.Battles.Flow;

/// <summary>What the ground of a place throws up under feet and blows: dust of its colour, or water.</summary>
public sealed class Underfoot : Component
{
    public Color color = Color.White;
    public bool isWet;

    static Underfoot() => World.Resetting += () => Here = null;

    /// <summary>Null is the usual sand.</summary>
    internal static Underfoot? Here { get; private set; }

    protected override void OnEnable() => Here = this;

    protected override void OnDisable() => Here = Here == this ? null : Here;
}
