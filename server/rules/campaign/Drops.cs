namespace Tideward.Server;

/// <summary>What drops in a battle or at the end of a stage.</summary>
internal static class Drops
{
    /// <summary>
    /// A row that names no drop gives what its preview shows: all of the first win's, and one of the usual ones.
    /// </summary>
    public static List<DropItem> OfStage(Player player, StageData stage)
    {
        var level = Missions.LevelOf(player, stage);
        var usual = Roll(player, stage.Drop, stage) ?? Previewed(AnyOne(stage.AwardProview));
        var isFirst = !player.Ledger.WonStages.Contains(stage.ID);
        var first = isFirst ? Roll(player, stage.FirstDrop, stage) ?? Previewed(stage.FirstAwardProview) : [];
        return [.. first, .. RepairPieces.In(player, stage).Select(piece => ItemOf(piece, level, default)), .. usual];

        int[] AnyOne(int[] ids) => ids is [] ? [] : player.Dice.GetItems(ids, 1);

        List<DropItem> Previewed(int[] ids) => [.. ids.Select(id => ItemOf(new(id, 1), level, default))];
    }

    public static List<DropItem> OfBattle(Player player, StageData stage, BattleValueData values)
    {
        var isFirst = !player.Ledger.WonBattles.Contains(player.Profile.Battle_BattleId);
        var first = isFirst ? Roll(player, values.FirstDrop, stage) : null;
        return [.. first ?? [], .. Roll(player, values.Drop, stage) ?? []];
    }

    public static void Grant(Player player, IEnumerable<DropItem> drops)
    {
        foreach (var drop in drops)
            player.Receive(new(drop.Id, drop.Num), drop.WidgetLevel, drop.WidgetQualityType);
    }

    public static DropItem PieceOf(int rowId, int level, WidgetQualityType quality) => new()
    {
        Id = rowId,
        Num = 1,
        StuffType = StuffType.Widget,
        WidgetLevel = level,
        UseLevel = level,
        WidgetQualityType = quality,
    };

    public static ProtoBattleDrop AsBox(DropItem drop) => new()
    {
        DropId = drop.Id,
        DropNum = drop.Num,
        DropStuffType = drop.StuffType,
        WidgetLevel = drop.WidgetLevel,
        UseLevel = drop.UseLevel,
        WidgetQualityType = drop.WidgetQualityType,
    };

    /// <summary>
    /// What a box of the backpack contains. A piece has the player's level, and is one that somebody of her first team
    /// can use better, if there is one.
    /// </summary>
    public static List<DropItem> OfBox(Player player, int dropId)
    {
        var row = Refusal.UnlessRow<DropData>(dropId);
        return Roll(player, row, player.Profile.Level, luck: 1, Needs.OfFirstTeam(player, row.Quality));
    }

    /// <summary>The bonus on drops raises the chance of a piece in a dungeon's pool by its share.</summary>
    private static List<DropItem>? Roll(Player player, int dropId, StageData stage)
    {
        var luck = 1 + (stage.SceneType == SceneType.PersonalDungeon ? player.Bonus(UpTypes.DropRate) : 0);
        var row = DatasManager.TryGet1<DropData>(dropId);
        return row is null ? null : Roll(player, row, Missions.LevelOf(player, stage), luck);
    }

    private static List<DropItem> Roll(
        Player player, DropData row, int level, double luck, IEnumerable<EquipSubType>? needed = null)
    {
        var pool = Goods.In(row.Pool).Index().ToList();
        pool = needed?.Select(kind => pool.FindAll(
                entry => DatasManager.TryGet1<WidgetData>(entry.Item.Id) is { } piece && piece.EquipSubType == kind))
            .FirstOrDefault(fitting => fitting.Count > 0) ?? pool;
        var (all, pieces) = (pool.Sum(Plain), pool.Where(entry => IsPiece(entry.Item)).Sum(Plain));
        luck = Math.Min(luck, pieces > 0 ? all / pieces : 1);
        var drawn = Enumerable.Range(0, row.Draws).Select(_ => player.Dice.Draw(pool, Weight).Item);
        var later = Goods.In(row.Later).Index().Where(entry =>
            level >= row.Later[entry.Index, 3] && player.Dice.Next(100) < row.Later[entry.Index, 2]).Select(entry => entry.Item);
        var fallen = Goods.In(row.Always).Concat(drawn).Concat(later).Where(goods => goods.Id > 0);
        return [.. fallen.Select(goods => ItemOf(goods, level, row.Quality))];

        static bool IsPiece(Goods goods) => goods is { Id: > 0, IsItem: false };

        double Plain((int Index, Goods Item) entry) => row.Pool[entry.Index, 2];

        // What the pieces gain, all else loses.
        double Weight((int Index, Goods Item) entry) => Plain(entry)
            * (IsPiece(entry.Item) ? luck : all > pieces ? (all - pieces * luck) / (all - pieces) : 1);
    }

    /// <summary>A piece has the highest level up to the stage's for which the tables give its properties.</summary>
    private static DropItem ItemOf(Goods goods, int level, WidgetQualityType quality)
    {
        var drop = new DropItem { Id = goods.Id, Num = goods.Count };
        if (goods.IsItem)
            return drop;

        var kind = Refusal.UnlessRow<WidgetData>(goods.Id).EquipSubType;
        drop.StuffType = StuffType.Widget;
        drop.WidgetQualityType = quality;
        drop.UseLevel = drop.WidgetLevel = DatasManager.Gets<WidgetMainPropertyData>()
            .Where(row => row.EquipSubType == kind && row.WidgetQualityType == quality && row.WidgetLevel <= level)
            .Max(row => (int?)row.WidgetLevel) ?? 1;
        return drop;
    }
}
