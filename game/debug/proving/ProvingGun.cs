namespace Tideward.Debugging;

/// <summary>What a fighter of the proving ground shoots with.</summary>
public sealed class ProvingGun : Component
{
    public Template Shot { get; set; } = null!;
    public Template Muzzle { get; set; } = null!;
    public Template Hit { get; set; } = null!;
    public Color NumberColor { get; set; } = Color.White;
    public float Reload { get; set; } = 1;
    public float Damage { get; set; } = 100;
    public float ShotSpeed { get; set; } = 40;

    /// <summary>With gravity the shot is lobbed.</summary>
    public float Gravity { get; set; }

    public int Volley { get; set; } = 1;

    /// <summary>How far from the middle of the target a shot may be aimed, in units.</summary>
    public float Scatter { get; set; } = 1.5f;

    /// <summary>The layers whose boxes its shots hit.</summary>
    public LayerMask Targets { get; set; }

    public void Fire(ProvingGround ground, Vector3 muzzle, ProvingFighter target)
    {
        var straight = target.Body.Center - muzzle;
        if (ground.Props.Show(Muzzle, muzzle, seconds: 0.2f) is { } flame)
            flame.LocalAngles = new Vector3(0, 0, straight.X < 0 ? 180 : 0);

        for (var i = 0; i < Volley; i++)
        {
            var way = straight + Rng.InSphere * Scatter;
            var seconds = way.Length() / (ShotSpeed * Rng.Range(0.85f, 1.15f));
            ground.Shots.Launch(this, muzzle, way / seconds + Vector3.UnitY * (Gravity * seconds / 2));
        }
    }
}
