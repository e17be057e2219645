namespace Tideward.Features.Equipment;

/// <summary>How many times a second a weapon fires, how many shots it has before it must be loaded, and how hard each hits.</summary>
/// <param name="Speed">Shots a second.</param>
/// <param name="Clip">The magazine.</param>
/// <param name="Power">So many times the mecha's attack.</param>
public readonly record struct WeaponHandling(float Speed, int Clip, float Power)
{
    /// <summary>A magazine of this size is never empty.</summary>
    private const int Endless = 9999;

    private const string ExtraShots = "额外弹量";

    public bool IsEndless => Clip >= Endless;

    /// <summary>On a mecha whose suit is switched on, the suit's own weapon fires. Who drives it may bring more shots.</summary>
    /// <param name="pilot">Who would fire it; null for whoever wears it.</param>
    public static WeaponHandling Of(ProtoWidget weapon, WidgetData row, ProtoGirl? pilot = null)
    {
        var mecha = DataCenter.Data.WidgetGroup.GetValueOrDefault(pilot?.WidgetGroupId ?? weapon.WidgetGroupId);
        pilot ??= DataCenter.Data.Girls.GetValueOrDefault(mecha?.GirlId ?? 0);
        if (mecha is null || pilot is null)
            return new(row.WeaponSpeed, row.Clip, row.BulletlAggRatio.FirstOrDefault());

        // Another piece takes her out of her suit.
        var outfit = DataTools.Exchange(WidgetGroupTools.GetWidgetDictionary(mecha), WidgetType.Weapon, weapon).Values.ToArray();
        var isInSuit = mecha.IsActivated && SuitPropertyTool.GetOwnSuit(pilot.Id, outfit) != 0;
        var suit = isInSuit ? DatasManager.TryGet1<SuitData>(row.SuitID) : null;
        var more = ShotsBy(pilot, outfit, isInSuit);
        return DatasManager.TryGet1<MachineArmorData>(suit?.MachineArmorID ?? 0) is { } armour
            ? new(armour.WeaponSpeed, armour.Clip + more, armour.BulletlAggRatio.FirstOrDefault())
            : new(row.WeaponSpeed, row.Clip + more, row.BulletlAggRatio.FirstOrDefault());
    }

    /// <summary>By her suits and masteries, and by the skills that always work.</summary>
    private static int ShotsBy(ProtoGirl pilot, ProtoWidget[] outfit, bool isInSuit)
    {
        var skills = GirlTools.GetUnlockedSkillArrayDatas(pilot)
            .Select(row => DatasManager.TryGet1<TrunkSkillData>(isInSuit ? row.ExclusiveSkillID : row.SkillID));
        var lasting = skills.OfType<TrunkSkillData>().SelectMany(skill => skill.SkillSpecialEffectID)
            .Select(id => DatasManager.TryGet1<SkillSpecialEffectData>(id))
            .Where(effect => effect is { EffectTriggerEvent: EffectTriggerEvent.None, AddEffectType: AddEffectType.PassivePropertyBonus });
        var shots = lasting.SelectMany(effect => effect!.AddEffectPara.Chunk(2))
            .Where(bonus => DatasManager.Get<PropertyData>((int)bonus[0])?.Name == ExtraShots).Sum(bonus => bonus[1]);
        return (int)(new MechArmorPropertyService(pilot, outfit).GetPropValue(ExtraShots) + shots);
    }
}
