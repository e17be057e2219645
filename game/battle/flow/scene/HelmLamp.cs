namespace Tideward.Battles.Flow;

/// <summary>A light on the ground that follows the pilot whom the player steers. In an automatic fight nobody carries it.</summary>
public sealed class HelmLamp : Component
{
    /// <summary>How fast it comes to the next pilot, as a share of the way a second.</summary>
    private const float Rate = 12;

    [Part] private Node light = null!;

    protected override void OnLateStep()
    {
        light.Active = !Battle.IsAutoFight;
        if (Battle.HasInstance)
        {
            var helm = Battle.CurrentPlayerPosition with { Y = Battle.groundY };
            Node.Position = Vector3.Lerp(Node.Position, helm, MathF.Min(1, Rate * Clock.Delta));
        }
    }
}
