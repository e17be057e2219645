/*
 * Assigns the server's drops to monsters, spawns them as boxes and records what has been
 * collected. InitDrop makes one DropItemData per piece and gives it the index of a born point, by
 * which GetDropItems finds it. DropItem and DropItemBox put pieces into the scene, and a box
 * reports back to PickAward when a pilot gets it. The two flags on each piece keep it from being
 * dropped by DropItem or counted by PickAward a second time.
 */
namespace Tideward.Battles.Flow;

/// <summary>Spreads what the server has decided to drop over the monsters, and lets it fall out of them as boxes.</summary>
public sealed class BattleDropManager : Component
{
    private const float Scatter = 8;

    private readonly List<DropItemData> dropList = [];
    private readonly List<int> pickedWidgets = [];
    private readonly List<Sprite> pictures = [];

    /// <summary>
    /// A new array on each call. It holds the ids of items as well as of equipment, and an id
    /// appears once for each piece picked up.
    /// </summary>
    public int[] PickedWidgets => [.. pickedWidgets];

    public void InitDrop(List<ChuguaiData.Monsters.BornPoint> monsterBornPoints)
    {
        foreach (var drop in DataCenter.Data.BattleDrop.Where(drop => !IsMoney(drop)))
        {
            // Only equipment can name the monsters it prefers; for everything else this is null
            // and all born points stay eligible.
            var preferred = drop.DropStuffType == StuffType.Widget
                ? DatasManager.TryGet1<WidgetData>(drop.DropId)?.DropMonsterID : null;
            var fitting = monsterBornPoints.FindAll(point => preferred?.Contains(point.monsterID) == true);
            var carriers = fitting.Count > 0 ? fitting : monsterBornPoints;
            // Each piece draws its own carrier, so a DropNum of 3 can end up on three monsters.
            // Without any born points the index is 0.
            for (var i = 0; i < drop.DropNum; i++)
                dropList.Add(new DropItemData(drop) { monsterIndex = carriers.Count > 0 ? Rng.Pick(carriers).index : 0 });
        }

        HoldPictures();
    }

    public DropItemData[] GetDropItems(int unitIndex) => [.. dropList.Where(drop => drop.monsterIndex == unitIndex)];

    public void DropItem(MonsterUnit monsterUnit)
    {
        foreach (var drop in monsterUnit.dropItemDatas ?? [])
        {
            if (drop.isDroped)
                continue;
            var offset = Rng.InDisc * Scatter;
            DropItemBox(drop, monsterUnit.Position + new Vector3(offset.X, 0, offset.Y));
        }
    }

    public void DropItemBox(DropItemData itemData, Vector3 position)
    {
        // Set before the template is loaded, so the piece counts as dropped even when no box can
        // be spawned.
        itemData.isDroped = true;
        if (Game.Load<Template>("DropItem")?.Spawn<BoxMovie>(Node) is not { } box)
            return;
        box.Node.Position = position with { Y = Battle.groundY };
        // The callback has to be in place before SetIcon, which starts the box's life.
        box.OnPlayerGetThis = () => PickAward(itemData);
        box.SetIcon(itemData);
    }

    public void PickAward(DropItemData itemData)
    {
        // A piece can arrive here both from its box and from AddAllAwardsToBattleUI; the flag lets
        // it count once.
        if (itemData.isPickedUp)
            return;
        itemData.isPickedUp = true;
        // Pieces that are only for show have the index 0 and are not recorded.
        if (itemData.dropIndex > 0)
            pickedWidgets.Add(itemData.dropIndex);
    }

    public void AddAllAwardsToBattleUI() => dropList.ForEach(PickAward);

    /// <summary>Counts everything as picked up, money included, without showing it.</summary>
    public void DropAll() => pickedWidgets.AddRange(DataCenter.Data.BattleDrop.Select(drop => drop.DropId));

    protected override void OnDestroy() => pictures.ForEach(picture => picture.Texture.Release());

    /// <summary>The last monster can fall at any moment, and loading what it drops must not hold up that frame.</summary>
    private void HoldPictures()
    {
        // Pieces with the same picture add it several times, and each entry is retained here and
        // released in OnDestroy. The two balance as long as InitDrop runs once.
        pictures.AddRange(dropList.Select(drop => drop.Picture).OfType<Sprite>());
        pictures.ForEach(picture => picture.Texture.Retain());
        Sprite.Prepare(pictures);
    }

    private static bool IsMoney(ProtoBattleDrop drop) =>
        drop.DropStuffType == StuffType.Item && (DataTools.IsItemGold(drop.DropId) || DataTools.IsItemCrystal(drop.DropId));

    /// <summary>One thing that a monster carries. One without a record of the server is only for show.</summary>
    public sealed class DropItemData(ProtoBattleDrop? item = null) : IComparable<DropItemData>
    {
        private const string PlainCrate = "fx_crate";

        public int monsterIndex = -1;
        public bool isDroped;
        public bool isPickedUp;

        public int dropIndex => item?.DropId ?? 0;
        public StuffType dropStuffType => item?.DropStuffType ?? StuffType.Item;
        public WidgetQualityType WidgetQualityType => item?.WidgetQualityType ?? default;

        /// <summary>
        /// A missing record and an empty icon name both fall back to the crate, so a box still has
        /// something to show.
        /// </summary>
        public Sprite? Picture => Game.Load<Sprite>(GetIcon() is { Length: > 0 } own ? own : PlainCrate);

        public string? GetIcon() => dropStuffType == StuffType.Widget
            ? DatasManager.TryGet1<WidgetData>(dropIndex)?.Icon
            : DatasManager.TryGet1<ItemData>(dropIndex)?.Icon;

        public string GetTypeName() =>
            dropStuffType == StuffType.Widget ? "EQUIP" : DatasManager.TryGet1<ItemData>(dropIndex)?.GetTypeName() ?? "ITEM";

        /// <summary>Equipment comes before items.</summary>
        public int CompareTo(DropItemData? other) => other?.dropStuffType.CompareTo(dropStuffType) ?? -1;
    }
}
