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

        /// <summary>Whether no other piece finds room.</summary>
        public static bool AreStoresFull => DataTools.JudgeBackPackVolume();

        /// <summary>True when there is no room left, whatever the name says.</summary>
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
        /// it stands. Tea waits until she has helped others, and a piece until there is room for it: otherwise it would only move
        /// from its box to a letter.
        /// </summary>
        public static bool JudgeBackpackItemCanUse(int itemId) =>
            DatasManager.TryGet1<ItemData>(itemId) is { IfCanUse: true } item && !item.IsUsedOnPilots() && !IsUseless(item)
            && DataTools.CountWithRoom(item) > 0
            && item.UsedGetType switch
            {
                UsedGetType.UnlockPilotSkin => IsAboard(DatasManager.Get<GirlSkinData>(item.UsedGetPara[0])?.GirlId ?? 0),
                UsedGetType.UnlockPilotSkinAndBackground => IsAboard(SceneOf(item)?.GirlID ?? 0),
                UsedGetType.UnlockBackground => SceneOf(item) is not { GirlID: not 0 and var pilot, CgGirlSkinID: var dress }
                    || (IsAboard(pilot) && (dress == 0 || DataCenter.Data.Girls[pilot].Skins.Contains(dress))),
                UsedGetType.GetTowerEnergy =>
                    DatasManager.TryGet1<ActivityListData>(FestivalTower.EventRow)?.ActivityOpen(out _) == true,
                UsedGetType.AptitudeTestEnergyRestore => Exams.HasRoomFor(item.UsedGetPara[0]),
                _ => true,
            };

        /// <summary>
        /// How many of a box can be opened so that their pieces find room. A last place is enough for one, whatever it holds.
        /// </summary>
        public static int CountWithRoom(ItemData box) => (MostPiecesIn(box), DataTools.GetBackPackAvailableVolume()) switch
        {
            (0, _) => int.MaxValue,
            (_, 0) => 0,
            var (pieces, places) => Math.Max(1, places / pieces),
        };

        public static bool JudgeItemCanSell(int itemId) =>
            DatasManager.TryGet1<ItemData>(itemId) is { } item && item.IsForSale(Own);

        /// <summary>
        /// Whether another one of it could do nothing for the player any more. What she may sell is another question, as she can still
        /// need the last one that she has. A letter to somebody who is aboard brings stubs.
        /// </summary>
        public static bool IsUseless(ItemData item) =>
            CrewNeeds.AreMet(item) || (item.UsedGetType != UsedGetType.ChooseOptionalGift && Own.HaveNoUseFor(item));
    }

    /// <summary>What has no use left is for sale, whatever it is.</summary>
    public static bool IsForSale(this ItemData item, Possessions possessions) =>
        item.IfCanSall || (item.Price > 0 && possessions.HaveNoUseFor(item));

    /// <summary>Lunches and stubs are spent on the page of a pilot.</summary>
    public static bool IsUsedOnPilots(this ItemData item) =>
        item.ItemType is ItemType.PilotExp or ItemType.PilotFragment;

    private static Possessions Own => new(
        DataCenter.Data.Girls.Values, DataCenter.Data.User.Titles, DataCenter.Data.protoCgs.ContainsKey,
        DataTools.GetBackPackMaxVolume(), DataCenter.Data.MCVData?.CurLevel ?? 0,
        DataCenter.Data.protoTechTree?.TechDic ?? []);

    private static List<T> Directed<T>(List<T> ascending, bool descending)
    {
        if (descending)
            ascending.Reverse();
        return ascending;
    }

    private static int MostPiecesIn(ItemData box) => box.UsedGetType switch
    {
        UsedGetType.GetItem => Goods.PiecesIn(Goods.In(box.UsedGetPara)).Sum(),
        UsedGetType.DropItems => box.UsedGetPara.Sum(id => DatasManager.TryGet1<DropData>(id)?.MostPieces ?? 0),
        UsedGetType.ChooseOptionalGift => box.UsedGetPara
            .SelectMany(id => Goods.PiecesIn(DatasManager.TryGet1<GetGropData>(id)?.Entries ?? [])).DefaultIfEmpty().Max(),
        _ => 0,
    };

    /// <summary>A pilot of 0 means nobody in particular, which is always fine.</summary>
    private static bool IsAboard(int pilot) => pilot == 0 || DataCenter.Data.Girls.ContainsKey(pilot);

    private static BackGroundData? SceneOf(ItemData item) => DatasManager.Get<BackGroundData>(item.UsedGetPara[0]);
}
