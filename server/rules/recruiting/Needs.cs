namespace Tideward.Server;

/// <summary>What the first team needs most: the kind of piece that suits the pilot whose slot is furthest behind.</summary>
internal static class Needs
{
    /// <summary>
    /// A piece in the stores counts for the slot that it would improve, so that several crates opened at once hold different
    /// pieces.
    /// </summary>
    public static EquipSubType OfFirstTeam(Player player)
    {
        var stored = player.All<ProtoWidget>().Where(piece => piece.WidgetGroupId == "").OrderByDescending(Worth).ToList();
        var slots =
            from mecha in player.MechaOf(player.All<ProtoBattleGroup>().Require(1))
            from slot in new[] { WidgetType.Weapon, WidgetType.Lorica, WidgetType.Legs, WidgetType.Back }
            let worth = Worth(player.PieceIn(mecha, slot))
            orderby worth
            select (Kind: KindFor(Refusal.UnlessRow<GirlData>(mecha.GirlId), slot), Worth: worth);
        return slots.Select(slot => (slot.Kind, Worth: WithStored(slot.Kind, slot.Worth))).DefaultIfEmpty()
            .MinBy(slot => slot.Worth).Kind;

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
