namespace Tideward.Server;

/// <summary>What the first team needs most: the kind of piece that suits the pilot whose slot is furthest behind.</summary>
internal static class Needs
{
    public static EquipSubType OfFirstTeam(Player player)
    {
        var slots =
            from mecha in player.MechaOf(player.All<ProtoBattleGroup>().Require(1))
            from slot in new[] { WidgetType.Weapon, WidgetType.Lorica, WidgetType.Legs, WidgetType.Back }
            let piece = player.PieceIn(mecha, slot)
            orderby piece?.Level ?? 0, piece?.QualityType, piece?.StrengthLevel
            select (Refusal.UnlessRow<GirlData>(mecha.GirlId), slot);
        return slots.FirstOrDefault() switch
        {
            (null, _) => EquipSubType.None,
            (var pilot, WidgetType.Weapon) => pilot.WeaponRecommend,
            (var pilot, WidgetType.Lorica) => pilot.ChestRecommend,
            (var pilot, WidgetType.Legs) => pilot.LegRecommend,
            (var pilot, _) => pilot.BagRecommend,
        };
    }
}
