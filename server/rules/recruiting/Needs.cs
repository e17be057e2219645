namespace Tideward.Server;

/// <summary>What the first team needs: the kinds of pieces that suit the pilots whose slots are behind.</summary>
internal static class Needs
{
    /// <summary>
    /// What a new piece of this quality, at the player's level, has to be to improve a slot, the weakest first. A piece in the stores
    /// counts for the slot that it would improve, so that several crates opened at once hold different pieces.
    /// </summary>
    public static IEnumerable<EquipSubType> OfFirstTeam(Player player, WidgetQualityType quality)
    {
        var stored = player.All<ProtoWidget>().Where(piece => piece.WidgetGroupId == "").OrderByDescending(Worth).ToList();
        var slots =
            from mecha in player.MechaOf(player.All<ProtoBattleGroup>().Require(1))
            from slot in new[] { WidgetType.Weapon, WidgetType.Lorica, WidgetType.Legs, WidgetType.Back }
            let worth = Worth(player.PieceIn(mecha, slot))
            orderby worth
            select (Kind: KindFor(Refusal.UnlessRow<GirlData>(mecha.GirlId), slot), Worth: worth);
        return slots.Select(slot => (slot.Kind, Worth: WithStored(slot.Kind, slot.Worth))).ToList()
            .Where(slot => slot.Worth < WorthOf(slot.Kind, StrengthOf(slot.Kind, quality, player.Profile.Level)))
            .OrderBy(slot => slot.Worth).Select(slot => slot.Kind);

        float WithStored(EquipSubType kind, float worn)
        {
            var better = stored.Find(piece => Gear.RowOf(piece).EquipSubType == kind && Worth(piece) > worn);
            return better is not null && stored.Remove(better) ? Worth(better) : worn;
        }
    }

    private static float Worth(ProtoWidget? piece) =>
        piece is null ? 0 : WorthOf(Gear.RowOf(piece).EquipSubType, DataTools.GetWidgetMainProperty(piece)?.Value ?? 0);

    /// <summary>
    /// How many times as strong as the plainest of its kind, which compares weapons with legs, and a rare old piece with a plain new one.
    /// </summary>
    private static float WorthOf(EquipSubType kind, float strength) => strength / StrengthOf(kind, WidgetQualityType.N, level: 1);

    private static float StrengthOf(EquipSubType kind, WidgetQualityType quality, int level) =>
        DatasManager.DataUtils.GetWidgetMainPropertyData(kind, quality, level)!.WidgetBasicProperty.propertys.Values.First();

    private static EquipSubType KindFor(GirlData pilot, WidgetType slot) => slot switch
    {
        WidgetType.Weapon => pilot.WeaponRecommend,
        WidgetType.Lorica => pilot.ChestRecommend,
        WidgetType.Legs => pilot.LegRecommend,
        _ => pilot.BagRecommend,
    };
}
