namespace Tideward.Battles.Units;

/// <summary>What a pilot's unit is built from: who she is, what she wears, and with which group and camp she fights.</summary>
public sealed class GirlCreation
{
    public int group = 1;
    public int girlID;
    public ProtoGirl protoGirl = null!;
    public GirlData girlData = null!;
    public GirlSkinData girlSkinData = null!;
    public Dictionary<WidgetType, ProtoWidget> protoWidgets = [];

    /// <summary>The pilot wears her own suit, whole.</summary>
    public bool isActived;

    public Camp camp = Camp.Player;

    /// <summary>The pilot fell in this battle, and gets no second unit.</summary>
    public bool isDead;

    /// <summary>The row of a story pilot; 0 for one of the player's own.</summary>
    public int storyGirlIndex;

    public int NPCType;

    /// <summary>Tells a story pilot from the player's own copy of her.</summary>
    public int UniqueIndex => storyGirlIndex > 0 ? -storyGirlIndex : girlID;

    /// <summary>
    /// Whether the pilot's suit is shown as one figure. A suit without such a figure is put together from its pieces, and so is
    /// that of a pilot whom the story lends: only the hangar opens it.
    /// </summary>
    public bool HasOnePieceModel => isActived && storyGirlIndex == 0 && girlSkinData.MachineArmorModel1 is [not 0, _, ..];

    public MachineArmorData? MachineArmorData =>
        DatasManager.TryGet1<SuitData>(girlData.SuitID) is { MachineArmorID: > 0 and var id }
            ? DatasManager.Get<MachineArmorData>(id)
            : null;

    public static EquipPartType ConvertEnumEquipTypeToEquipType(EquipType equipType) => equipType switch
    {
        EquipType.Weapon => EquipPartType.Arm,
        EquipType.Chest => EquipPartType.Body,
        EquipType.Leg => EquipPartType.Leg,
        EquipType.Back => EquipPartType.Bag,
        _ => EquipPartType.None,
    };

    public WidgetData? GetWidgetDataByWidgetType(WidgetType widgetType) =>
        protoWidgets.GetValueOrDefault(widgetType) is { WidgetConfigId: not 0 and var id }
            ? DatasManager.Get<WidgetData>(id)
            : null;

    public List<WidgetData> GetWidgetDatas() => [.. protoWidgets.Keys.Select(GetWidgetDataByWidgetType).OfType<WidgetData>()];

    /// <summary>The copy shares the pilot's records.</summary>
    public GirlCreation Clone() => (GirlCreation)MemberwiseClone();
}

/// <summary>A pilot's numbers in battle: her own, her mecha's, and the small chance to block that every mecha has.</summary>
public sealed class PlayerPropertys : UnitProperty
{
    public PlayerPropertys(ProtoGirl protoGirl, ProtoWidget[] protoWidgets)
        : base(new MechArmorPropertyService(protoGirl, protoWidgets, inBattle: true))
    {
        propRatio = Battle.instance.sortie.PilotStrength;
        AddProperty("格挡率", 0.05f);
        AddProperty("格挡值", 0.1f);
    }
}
