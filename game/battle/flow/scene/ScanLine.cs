namespace Tideward.Battles.Flow;

/// <summary>The ring that sweeps over the ground, away from the caster, when the battle darkens for a skill.</summary>
public sealed class ScanLine : Component
{
    private const float FarthestRadius = 45;

    [Part] private SpriteDrawer ring = null!;

    protected override void OnLateStep()
    {
        var scenery = Battle.instance?.levelController.scenery;
        if (scenery is not { ScanLineCentre: { } centre, ScanLineRadius: < FarthestRadius and var radius })
        {
            ring.Node.Active = false;
            return;
        }

        ring.Node.Active = true;
        ring.Node.Position = centre;
        ring.Node.LocalScale = new Vector3(radius);
        ring.Color = ring.Color with { A = 1 - radius / FarthestRadius };
    }
}
