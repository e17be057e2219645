namespace Tideward.Battles.Effects;

/// <summary>Tints a unit's model for as long as it is enabled on the unit, or on a display effect of the unit.</summary>
public sealed class AddModelEffect : Component
{
    public Color color = Color.White;
    public Color additiveColor = Color.Clear;

    /// <summary>Unless it is clear, the figure leaves silhouettes of this colour behind.</summary>
    public Color ghostColor = Color.Clear;

    private EquipManager? equipManager;

    // An effect learns its unit only after it has been enabled.
    protected override void OnStep()
    {
        if (equipManager is not null)
            return;
        equipManager = (Node.Get<BaseUnit>() ?? Node.Get<DisplayEffect>()?.unit)?.equipManager;
        equipManager?.modelEffects.Add(this);
    }

    protected override void OnDisable()
    {
        equipManager?.modelEffects.Remove(this);
        equipManager = null;
    }
}
