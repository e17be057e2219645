namespace Tideward.Debugging;

/// <summary>Keeps a bar of the proving ground's HUD at a fighter's health.</summary>
public sealed class ProvingGauge : Component
{
    [Part] private readonly Meter health = null!;

    public ProvingFighter Fighter { get; set; } = null!;

    protected override void OnLateStep() => health.Value = Fighter.HealthShare;
}
