namespace Tideward.Server;

/// <summary>What the first team needs: the kinds of pieces that suit the pilots whose slots are behind.</summary>
internal static class Needs
{
    /// <summary>
    /// What a new piece of this quality, at the player's level, has to be to improve a slot, the weakest first. A piece in the stores
    /// or in a letter counts for the slot that it would improve, so that several crates opened at once hold different pieces.
    /// </summary>
    public static IEnumerable<EquipSubType> OfFirstTeam(Player player, WidgetQualityType quality)
    {
        var waiting = player.All<ProtoWidget>().Where(piece => piece.WidgetGroupId == "")
            .Select(piece => (Kind: Gear.RowOf(piece).EquipSubType, Worth: Worth(piece)))
            .Concat(from piece in Letters.PiecesFor(player)
                    let kind = Refusal.UnlessRow<WidgetData>(piece.Id).EquipSubType
                    select (Kind: kind, Worth: Worth(kind, piece.WidgetQualityType, piece.WidgetLevel)))
            .OrderByDescending(piece => piece.Worth).ToList();
        var slots =
            from mecha in player.MechaOf(player.All<ProtoBattleGroup>().Require(1))
            from slot in new[] { WidgetType.Weapon, WidgetType.Lorica, WidgetType.Legs, WidgetType.Back }
            let worth = Worth(player.PieceIn(mecha, slot))
            orderby worth
            select (Kind: KindFor(Refusal.UnlessRow<GirlData>(mecha.GirlId), slot), Worth: worth);
        return slots.Select(slot => (slot.Kind, Worth: WithWaiting(slot.Kind, slot.Worth))).ToList()
            .Where(slot => slot.Worth < Worth(slot.Kind, quality, player.Profile.Level))
            .OrderBy(slot => slot.Worth).Select(slot => slot.Kind);

        float WithWaiting(EquipSubType kind, float worn)
        {
            var better = waiting.FindIndex(piece => piece.Kind == kind && piece.Worth > worn);
            if (better < 0)
                return worn;
            var worth = waiting[better].Worth;
            waiting.RemoveAt(better);
            return worth;
        }
    }

    private static float Worth(ProtoWidget? piece) =>
        piece is null ? 0 : Compare(Gear.RowOf(piece).EquipSubType, DataTools.GetWidgetMainProperty(piece)?.Value ?? 0);

    /// <summary>That of a new piece, which nobody has strengthened.</summary>
    private static float Worth(EquipSubType kind, WidgetQualityType quality, int level) =>
        Compare(kind, StrengthOf(kind, quality, level));

    /// <summary>
    /// How many times as strong as the plainest of its kind. So weapons compare with legs, and a rare old piece with a plain new one.
    /// </summary>
    private static float Compare(EquipSubType kind, float strength) => strength / StrengthOf(kind, WidgetQualityType.N, level: 1);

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
