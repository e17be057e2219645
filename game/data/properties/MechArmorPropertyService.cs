namespace Tideward.Data;

/// <summary>The properties of a pilot in her mecha: her own, her pieces', their suit bonuses and her expert skills.</summary>
public sealed class MechArmorPropertyService : GirlPropertyService
{
    /// <summary>A pilot of the logged-in player, with these pieces or else with those that she wears.</summary>
    public MechArmorPropertyService(ProtoGirl protoGirl, ProtoWidget[]? protoWidgets = null, bool inBattle = false)
        : this(
            protoGirl, WidgetGroupTools.GetWidgetGroup(protoGirl), protoWidgets ?? WornBy(protoGirl),
            DataCenter.Data.protoTechTree, DataCenter.Data.ClientData.battleKind, inBattle)
    {
    }

    /// <summary>Any pilot; this asks nothing of the player model.</summary>
    /// <param name="protoGirl">The pilot.</param>
    /// <param name="group">Her mecha. Its suit counts as switched on only while these pieces are all of it.</param>
    /// <param name="protoWidgets">What she wears, or would wear.</param>
    /// <param name="tech">What her base has learnt.</param>
    /// <param name="battleKind">Some tech counts in one kind of battle only.</param>
    /// <param name="inBattle">The panel effects of the pieces count, too.</param>
    public MechArmorPropertyService(
        ProtoGirl protoGirl, ProtoWidgetGroup? group, ProtoWidget[] protoWidgets, ProtoTechTree? tech,
        SceneType battleKind = default, bool inBattle = false)
        : this(
            protoGirl, protoWidgets, tech, battleKind,
            new GirlPropertyService(protoGirl, IsExclusive(protoGirl, group, protoWidgets)).Props,
            piece => new WidgetPropertyService(piece, inBattle).Props)
    {
    }

    /// <summary>One of many outfits that are tried on her.</summary>
    internal MechArmorPropertyService(
        ProtoGirl protoGirl, ProtoWidgetGroup? group, ProtoWidget[] protoWidgets, ProtoTechTree? tech, Fitting fitting)
        : this(protoGirl, protoWidgets, tech, default, fitting.Herself(IsExclusive(protoGirl, group, protoWidgets)), fitting.Of)
    {
    }

    private MechArmorPropertyService(
        ProtoGirl protoGirl, ProtoWidget[] protoWidgets, ProtoTechTree? tech, SceneType battleKind, PropertyMap herself,
        Func<ProtoWidget, PropertyMap> propsOf)
        : base(herself)
    {
        var pieces = Array.FindAll(protoWidgets, piece => piece.WidgetConfigId != 0);
        foreach (var piece in pieces)
            AddProps(propsOf(piece));
        AddSuitPropsToSource(pieces, protoGirl);
        InitSpecialSkill(pieces, protoGirl);
        AddProps(MCVGrilSkillEffectTools.GetAllMCVGirlSkillEffectPropertys(protoGirl, pieces, tech, battleKind));
    }

    private static bool IsExclusive(ProtoGirl girl, ProtoWidgetGroup? group, ProtoWidget[] pieces) =>
        group?.IsActivated == true && SuitPropertyTool.GetOwnSuit(girl.Id, pieces) != 0;

    private void AddSuitPropsToSource(ProtoWidget[] pieces, ProtoGirl girl)
    {
        var suits = SuitPropertyTool.GetSuitProperties(pieces, girl);
        suits.ForEach(suit => AddProps(suit.props));
        foreach (var id in suits.SelectMany(suit => suit.suitSkillIDs))
            InitDataSource(DatasManager.Get<TrunkSkillData>(id));
    }

    private void InitSpecialSkill(ProtoWidget[] pieces, ProtoGirl girl)
    {
        if (DatasManager.TryGet1<GirlData>(girl.Id) is not { } row)
            return;
        var worn = pieces.Select(piece => DatasManager.TryGet1<WidgetData>(piece.WidgetConfigId)?.EquipSubType).ToHashSet();
        if (worn.Contains(row.WeaponRecommend))
            AddPanelSkillProperty(row.ExpertSkillWeapeon);
        if (worn.IsSupersetOf([row.ChestRecommend, row.LegRecommend, row.BagRecommend]))
            AddPanelSkillProperty(row.ExpertSkillEquip);
    }
}
