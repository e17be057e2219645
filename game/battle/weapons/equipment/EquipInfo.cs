/*
 * Gathers the rows behind one piece into values that the battle can read directly. The
 * constructors serve an owned widget or a bare row, a piece of a one-piece armour, and the body of
 * a monster. The first two go through the Take overloads: one copies the fighting values of a
 * widget, the other the figure's type, components, clips and source. The computed properties read
 * the kept rows on demand and fall back to a default when the row is null or of another kind.
 */
namespace Tideward.Battles.Weapons;

/// <summary>All that the battle needs to know of one piece, worked out once from its rows. The rows stay shared.</summary>
public sealed class EquipInfo
{
    private const float WidgetArmorBrake = 100;

    public readonly List<SkillIDData> skillIDs = [];
    public readonly Dictionary<ClipType, ClipInfo> clipInfos = [];
    public int powerLevel;
    public InjuryData? powerData;

    /// <summary>Scales the skill power that the first hit of each bullet earns.</summary>
    public float powerRatio;

    /// <summary>
    /// Stays 1 for a piece without a widget and is 100 for a widget or a piece of a one-piece
    /// armour. The piece of a monster leaves it at 0.
    /// </summary>
    public float ArmorBrake;
    public SourceData? sourceData;

    /// <summary>A piece of a mecha: the owned widget, or without one (the pilot, an empty slot) the given row.</summary>
    public EquipInfo(ProtoWidget? widget, EquipData? equipData)
    {
        // The given row counts only without a widget; otherwise the figure comes from the Model of
        // the widget's row. If that row is not found, nothing is taken and the fields keep their
        // defaults.
        if (widget is null)
        {
            ArmorBrake = 1;
            powerLevel = 1;
            DistanceType = DistanceType.Front;
            Take(equipData);
        }
        else if (DatasManager.Get<WidgetData>(widget.WidgetConfigId) is { } row)
        {
            ArmorBrake = WidgetArmorBrake;
            Take(row);

            // An accessory is not seen on the mecha.
            Take(DatasManager.TryGet1<EquipData>(row.Model));
        }
    }

    /// <summary>A piece of a one-piece armour. It is of the same kind as the worn piece that it shows.</summary>
    public EquipInfo(MachineArmorData machineArmorData, EquipData equipData, WidgetData? worn)
    {
        ArmorBrake = WidgetArmorBrake;
        if (worn is not null)
            Take(worn);
        // Must come after the worn widget is taken, because the arm replaces its reload, distance,
        // charging time and power with those of the armour. EquipType, EquipSubType and the
        // feature skills remain the widget's. Pieces other than the arm keep all of the widget's
        // values.
        if (equipData is EquipArmData)
        {
            MachineArmorData = machineArmorData;
            ReloadType = machineArmorData.ReloadType;
            ReloadRecover = machineArmorData.ReloadRecover;
            DistanceType = machineArmorData.DistanceType;
            AccumulatingTime = machineArmorData.AccumulatingTime;
            powerRatio = machineArmorData.Trigger;
            powerData = new InjuryData
            {
                powers = machineArmorData.BulletlAggRatio,
                extraAttack = machineArmorData.BulletAggValue,
            };
        }

        Take(equipData);
    }

    /// <summary>The only piece of a monster.</summary>
    public EquipInfo(IReadOnlyDictionary<EquipPartType, EquipComponentData> components, EffectDatasByEvent[] effectDatasByEvents)
    {
        // No row is kept for a monster, so ID is 0, prefab is empty, both attack speeds are 1, and
        // powerData and sourceData stay null.
        componentDatas = [.. components.Values];
        eventEffectDatas = effectDatasByEvents;
        type = EquipPartType.Body;
        name = nameof(EquipPartType.Body);
        AddClip(ClipRows.Body);
    }

    public WidgetData? widgetData { get; private set; }
    public EquipData? equipData { get; private set; }
    public MachineArmorData? MachineArmorData { get; }
    public EquipPartType type { get; private set; }
    public string name { get; private set; } = "";
    public EquipComponentData[] componentDatas { get; private set; } = [];
    public EffectDatasByEvent[] eventEffectDatas { get; private set; } = [];
    public EquipType EquipType { get; private set; }
    public EquipSubType EquipSubType { get; private set; }
    public DistanceType DistanceType { get; private set; }
    public ReloadType ReloadType { get; private set; }
    public int ReloadRecover { get; private set; }

    /// <summary>Milliseconds; 1 or more means that the weapon charges.</summary>
    public int AccumulatingTime { get; private set; }

    public int ID => equipData?.ID ?? 0;
    public string prefab => equipData?.prefab ?? "";
    public EquipMovieChannel movieChannel => equipData?.movieChannel ?? EquipMovieChannel.Channel0;
    public IEnumerable<int> equipSkillIDs => equipData?.skills.Where(id => id > 0) ?? [];
    public EquipSubType subType => EquipSubType;
    /// <summary>
    /// Only the arm of a one-piece armour has MachineArmorData, so its other pieces use the speed
    /// of the worn widget. With neither row it is 1.
    /// </summary>
    public float AttackSpeed => MachineArmorData?.AttackSpeed ?? widgetData?.AttackSpeed ?? 1;
    public float WeaponAttackSpeed => MachineArmorData?.WeaponSpeed ?? widgetData?.WeaponSpeed ?? 1;
    public EquipArmData? Arm => equipData as EquipArmData;
    public string? WeaponAI => Arm?.weaponAI;
    /// <summary>
    /// Falls back only on null: an empty PVP name would be returned as it is.
    /// </summary>
    public string? PVPWeaponAI => Arm?.weaponPVPAI ?? WeaponAI;
    public bool AutoAim => Arm is { autoAim: true };
    public bool DontLockAimAngle => Arm is { dontLockAimAngle: true };
    public RangeData? AttackRangeData => Arm?.rangeData;
    public HurtProtectData? HurtProtectData => (equipData as EquipLegData)?.hurtProtectData;
    public bool UseSpineArea => equipData is EquipLegData { UseSpineArea: true };
    public int hitGradeResist => Move?.HitGradeResist ?? 0;
    public float HitBackResist => Move?.HitBackResist ?? 0;

    /// <summary>How much of a piercing bullet this piece uses up.</summary>
    public float BulletResistance => equipData switch
    {
        EquipArmData arm => arm.bulletResistance,
        EquipBodyData body => body.bulletResistance,
        _ => Move?.bulletResistance ?? 0,
    };

    /// <summary>
    /// Looks at the first component of a leg row only. If that is not a MoveComData, or the piece
    /// is no leg, this is null and the resistances read through it become 0.
    /// </summary>
    private MoveComData? Move => equipData is EquipLegData { components: [MoveComData move, ..] } ? move : null;

    private void Take(WidgetData row)
    {
        widgetData = row;
        EquipType = row.EquipType;
        EquipSubType = row.EquipSubType;
        ReloadType = row.ReloadType;
        ReloadRecover = row.ReloadRecover;
        DistanceType = row.DistanceType;
        AccumulatingTime = row.AccumulatingTime;
        powerRatio = row.Trigger;
        powerData = new InjuryData { powers = row.BulletlAggRatio, extraAttack = row.BulletAggValue };
        skillIDs.AddRange(row.FeatureSkill.Select(id => new SkillIDData(id, SourceType.Weapon, 1, false)));
    }

    /// <summary>
    /// Null is allowed, and leaves the piece without clips, components, name or sourceData.
    /// </summary>
    private void Take(EquipData? row)
    {
        equipData = row;
        if (row is null)
            return;

        type = row.type;
        name = row.Name;
        // The array is the piece's own, but the list is copied without cloning its entries, so
        // changing a component here would change the shared row.
        componentDatas = [.. row.components];
        eventEffectDatas = row.eventEffectDatas;
        foreach (var id in row.clips)
            AddClip(id);

        // Needs the type set above. Whatever is not pilot, leg or arm counts as a bag, the body
        // included.
        sourceData = new SourceData
        {
            sourceType = type switch
            {
                EquipPartType.Pilot => SourceType.Driver,
                EquipPartType.Leg => SourceType.Leg,
                EquipPartType.Arm => SourceType.Weapon,
                _ => SourceType.Bag,
            },
        };
    }

    private void AddClip(int id)
    {
        // Clips are keyed by their type: of two rows with the same type the later one wins. An id
        // without a row is skipped.
        if (DatasManager.Get<MovieClipData>(id) is { } row)
            clipInfos[row.type] = new ClipInfo(row);
    }
}
