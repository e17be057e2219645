namespace Tideward.Data;

/// <summary>The room that equipment takes, and what can be used from the stores.</summary>
public static class Stores
{
    /// <summary>The most of one item that can be used at once.</summary>
    public const int MostAtOnce = 999;

    extension(DataTools)
    {
        /// <summary>Pieces in the stores. Those that a mecha wears take no room.</summary>
        public static int GetBackPackVolume() => DataCenter.Data.Widgets.Values.Count(piece => piece.WidgetGroupId == "");

        public static int GetBackPackMaxVolume() =>
            DataTools.GetSystemId("WidgetBagBaseContent") + DataCenter.Data.User.WidgetPackageCount;

        public static int GetBackPackAvailableVolume() =>
            Math.Max(0, DataTools.GetBackPackMaxVolume() - DataTools.GetBackPackVolume());

        public static bool JudgeBackPackVolume() => DataTools.GetBackPackAvailableVolume() == 0;

        /// <summary>The pieces that no mecha wears, in an order of <see cref="PieceLists"/>.</summary>
        public static List<ProtoWidget> GetStoredPieces(int order, bool descending) => Directed(
            DataTools.GetSortWidgetList(order, DataTools.GetAllWidgetList().FindAll(piece => !DataTools.JudgeWidgetUsed(piece))),
            descending);

        /// <summary>By quality, then by kind. Items without a row are left out.</summary>
        public static List<ProtoItem> GetStoredItems(ItemClassify classification, bool descending) => Directed(
            [
                .. from stack in DataCenter.Data.Items.Values
                   let row = DatasManager.TryGet1<ItemData>(stack.Id)
                   where row?.ItemClassify == classification
                   orderby row.ItemQualityType, row.ItemType, row.ID
                   select stack,
            ],
            descending);

        /// <summary>
        /// Items for a pilot are used on her own page. Her outfits and pictures wait until she is aboard, and what feeds the tower until
        /// it stands.
        /// </summary>
        public static bool JudgeBackpackItemCanUse(int itemId) =>
            DatasManager.TryGet1<ItemData>(itemId) is { IfCanUse: true } item && !item.IsUsedOnPilots() && !HasAlready(item)
            && item.UsedGetType switch
            {
                UsedGetType.UnlockPilotSkin => IsAboard(DatasManager.Get<GirlSkinData>(item.UsedGetPara[0])?.GirlId ?? 0),
                UsedGetType.UnlockPilotSkinAndBackground => IsAboard(SceneOf(item)?.GirlID ?? 0),
                UsedGetType.UnlockBackground => SceneOf(item) is not { GirlID: not 0 and var pilot, CgGirlSkinID: var dress }
                    || (IsAboard(pilot) && (dress == 0 || DataCenter.Data.Girls[pilot].Skins.Contains(dress))),
                UsedGetType.GetTowerEnergy =>
                    DatasManager.TryGet1<ActivityListData>(FestivalTower.EventRow)?.ActivityOpen(out _) == true,
                _ => true,
            };

        public static bool JudgeItemCanSell(int itemId) =>
            DatasManager.TryGet1<ItemData>(itemId) is { } item && item.IsForSale(HasAlready(item));
    }

    /// <summary>A title or a picture is for sale once the player has what it gives: nothing else can be done with another one.</summary>
    /// <param name="hasAlready">Whether she has it.</param>
    public static bool IsForSale(this ItemData item, bool hasAlready) => item.IfCanSall || (hasAlready && item.Price > 0);

    /// <summary>Lunches, lessons and stubs are spent on the page of a pilot.</summary>
    public static bool IsUsedOnPilots(this ItemData item) =>
        item.ItemType is ItemType.PilotExp or ItemType.PilotFragment;

    /// <summary>Whether the player has the title, the picture or the outfit that it gives.</summary>
    private static bool HasAlready(ItemData item) => item.UsedGetPara is [var first, ..] && item.UsedGetType switch
    {
        UsedGetType.GetTitle => DataCenter.Data.User.Titles.Contains(first),
        UsedGetType.ChooseOptionalGift => DatasManager.TryGet1<GetGropData>(first)?.Entries.All(option => option.Pilot != 0 && IsAboard(option.Pilot)) == true,
        UsedGetType.UnlockBackground or UsedGetType.UnlockPilotSkinAndBackground => DataCenter.Data.protoCgs.ContainsKey(first),
        UsedGetType.UnlockPilotSkin => DataCenter.Data.Girls.Values.Any(pilot => pilot.Skins.Contains(first)),
        _ => false,
    };

    private static List<T> Directed<T>(List<T> ascending, bool descending)
    {
        if (descending)
            ascending.Reverse();
        return ascending;
    }

    /// <summary>A pilot of 0 means nobody in particular, which is always fine.</summary>
    private static bool IsAboard(int pilot) => pilot == 0 || DataCenter.Data.Girls.ContainsKey(pilot);

    private static BackGroundData? SceneOf(ItemData item) => DatasManager.Get<BackGroundData>(item.UsedGetPara[0]);
}
