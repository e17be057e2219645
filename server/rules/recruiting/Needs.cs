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
        var coming = (player.Profile.Level, quality, 0);
        var stored = player.All<ProtoWidget>().Where(piece => piece.WidgetGroupId == "").OrderByDescending(Worth).ToList();
        var slots =
            from mecha in player.MechaOf(player.All<ProtoBattleGroup>().Require(1))
            from slot in new[] { WidgetType.Weapon, WidgetType.Lorica, WidgetType.Legs, WidgetType.Back }
            let worth = Worth(player.PieceIn(mecha, slot))
            orderby worth
            select (Kind: KindFor(Refusal.UnlessRow<GirlData>(mecha.GirlId), slot), Worth: worth);
        return slots.Select(slot => (slot.Kind, Worth: WithStored(slot.Kind, slot.Worth))).ToList()
            .Where(slot => slot.Worth.CompareTo(coming) < 0).OrderBy(slot => slot.Worth).Select(slot => slot.Kind);

        (int, WidgetQualityType, int) WithStored(EquipSubType kind, (int, WidgetQualityType, int) worn)
        {
            var better = stored.Find(piece => Gear.RowOf(piece).EquipSubType == kind && Worth(piece).CompareTo(worn) > 0);
            return better is not null && stored.Remove(better) ? Worth(better) : worn;
        }
    }

    private static (int Level, WidgetQualityType Quality, int Strength) Worth(ProtoWidget? piece) =>
        piece is null ? default : (piece.Level, piece.QualityType, piece.StrengthLevel);

    private static EquipSubType KindFor(GirlData pilot, WidgetType slot) => slot switch
    {
        WidgetType.Weapon => pilot.WeaponRecommend,
        WidgetType.Lorica => pilot.ChestRecommend,
        WidgetType.Legs => pilot.LegRecommend,
        _ => pilot.BagRecommend,
    };
}
