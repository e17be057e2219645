using Tideward.Server;

namespace Tideward.Harness.Balance.Economy;

/// <summary>How a sensible player opens the boxes in her stores.</summary>
internal static class Boxes
{
    /// <summary>All whose contents are given, and one in which she chooses. The next such box waits until that weapon is worn.</summary>
    public static IEnumerable<RequestOperation> ToOpen(Player player)
    {
        var boxes = player.All<ProtoItem>()
            .Where(item => item.Num > 0 && DatasManager.Has<ItemData>(item.Id))
            .ToLookup(item => DatasManager.Get<ItemData>(item.Id)!.UsedGetType);
        foreach (var box in boxes[UsedGetType.GetItem].Concat(boxes[UsedGetType.DropItems]))
            yield return new() { I32_1 = box.Id, I32_2 = box.Num };
        foreach (var box in boxes[UsedGetType.ChooseOptionalGift])
        {
            if (BestOf(OptionalUI.OptionsOf(DatasManager.Get<ItemData>(box.Id)!), player) is not { } choice)
                continue;
            yield return new() { I32_1 = box.Id, I32_2 = 1, Str_1 = $"{choice.Id},{choice.Count},1" };
            yield break;
        }
    }

    /// <summary>The kind of the pilot whose own weapon is the weakest. Null if there is none for anybody in her team.</summary>
    private static Goods? BestOf(IEnumerable<Goods> options, Player player)
    {
        var wanted =
            from pilot in Wish.Team(player)
            from option in options
            where DatasManager.TryGet1<WidgetData>(option.Id)?.EquipSubType == DatasManager.Get<GirlData>(pilot.Id)!.WeaponRecommend
            orderby player.PieceIn(player.MechaOf(pilot), WidgetType.Weapon)?.BattlePower ?? 0
            select (Goods?)option;
        return wanted.FirstOrDefault();
    }
}
