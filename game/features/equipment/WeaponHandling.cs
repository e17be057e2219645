namespace Tideward.Features.Equipment;

/// <summary>How fast a weapon fires, and how many shots it has before it must be loaded.</summary>
public readonly record struct WeaponHandling(float Speed, int Clip)
{
    /// <summary>A magazine of this size is never empty.</summary>
    private const int Endless = 9999;

    public bool IsEndless => Clip >= Endless;

    /// <summary>On a mecha whose suit is switched on, the suit's own weapon fires.</summary>
    public static WeaponHandling Of(ProtoWidget weapon, WidgetData row)
    {
        var isSuit = DataCenter.Data.WidgetGroup.GetValueOrDefault(weapon.WidgetGroupId) is { IsActivated: true };
        var suit = isSuit ? DatasManager.TryGet1<SuitData>(row.SuitID) : null;
        return DatasManager.TryGet1<MachineArmorData>(suit?.MachineArmorID ?? 0) is { } armour
            ? new(armour.WeaponSpeed, armour.Clip)
            : new(row.WeaponSpeed, row.Clip);
    }
}
