namespace Tideward.Server;

/// <summary>
/// An event that comes back each year, at the dates of its row in the registry. A subclass says what begins and ends with it, and
/// is found by its type. A season begins for a player with her first visit on which its door lets her in, and only once a year.
/// </summary>
internal abstract class Season(int row) : Recurring
{
    /// <summary>In the registry.</summary>
    public int Row => row;

    /// <summary>Stages whose first win pays again next year.</summary>
    protected virtual IEnumerable<int> Stages => [];

    /// <summary>Shops whose limits begin anew.</summary>
    protected virtual int[] Shops => [];

    /// <summary>Items that mean nothing afterwards. The letter at the end pays for what is left of them.</summary>
    public virtual int[] Tokens => [];

    /// <summary>An item that is gone with the season, and for which nobody pays; 0 for none.</summary>
    protected virtual int Perishable => 0;

    public static bool IsRunning(Player player, int row) => player.Ledger.Seasons.GetValueOrDefault(row) > 0;

    public sealed override void BeginWeek(Player player)
    {
        if (IsRunning(player, row) && !IsOver(player))
            NewWeek(player);
    }

    public sealed override void BeginDay(Player player)
    {
        if (IsRunning(player, row) && !IsOver(player))
            NewDay(player);
    }

    /// <summary>Its time has passed since the player was last here, and it has yet to be ended for her.</summary>
    public bool IsOver(Player player)
    {
        if (!IsRunning(player, row) || DatasManager.TryGet1<ActivityListData>(row) is not { } entry)
            return false;

        var (opens, closes) = player.Now.WindowAt(entry.ActivityOpenTime, entry.ActivityCloseTime);
        return player.Ledger.Seasons[row] != DateOnly.FromDateTime(opens).DayNumber || player.Now.Utc >= closes;
    }

    public sealed override bool TakesAway(Player player) => IsOver(player) && HasPart(player);

    public sealed override void Renew(Player player)
    {
        if (DatasManager.TryGet1<ActivityListData>(row) is not { } entry)
            return;

        var (now, seasons) = (player.Now.Utc, player.Ledger.Seasons);
        var (opens, closes) = player.Now.WindowAt(entry.ActivityOpenTime, entry.ActivityCloseTime);
        var (day, last) = (DateOnly.FromDateTime(opens).DayNumber, seasons.GetValueOrDefault(row));
        if (IsOver(player))
        {
            End(player);
            seasons[row] = last = -last;
        }

        // Nobody is invited to what has ended while she was away.
        if (last <= 0 && opens <= now && now < closes && player.NowOfVisit.Utc < closes && day > -last
            && entry.LetsIn(player.Profile.Level, player.HasWon))
        {
            seasons[row] = day;

            // An old save may still hold something of the last season, and the same record can't be laid out twice.
            Clear(player);
            player.All<ProtoItem>().RemoveAll(item => item.Id == Perishable);
            foreach (var token in Tokens)
                player.Ledger.PostedTokens.Remove(token);
            Begin(player, opens, closes);
            NewDay(player);
            Occasions.BeginSeason(player, entry, SeasonDates.Written((opens, closes)));
        }
        else if (seasons.GetValueOrDefault(row) > 0)
        {
            PassTime(player);
        }
    }

    /// <summary>
    /// Whoever never opens its page has tokens, too: letters bring those of the invitation, and of tasks that she has done in passing.
    /// </summary>
    public static void NotePosted(Player player, int item, int count)
    {
        if (All.OfType<Season>().Any(season => season.Tokens.Contains(item)))
            player.Ledger.PostedTokens[item] = player.Ledger.PostedTokens.GetValueOrDefault(item) + count;
    }

    /// <summary>Whether the player has done anything in it. Whoever has not loses nothing by its end.</summary>
    protected virtual bool HasPart(Player player) =>
        Tokens.Any(token => player.CountOf(token) != player.Ledger.PostedTokens.GetValueOrDefault(token))
        || player.All<ProtoShopItem>().Any(bought => bought.BuyCount > 0 && IsOfItsShops(bought))
        || player.Ledger.WonStages.Overlaps(Stages);

    protected abstract void Begin(Player player, DateTime opens, DateTime closes);

    /// <summary>Removes its records.</summary>
    protected abstract void Clear(Player player);

    /// <summary>The first day of the season counts too.</summary>
    protected virtual void NewDay(Player player) { }

    protected virtual void NewWeek(Player player) { }

    /// <summary>Runs before each operation of the season, and does nothing when nothing is due.</summary>
    protected virtual void PassTime(Player player) { }

    /// <summary>The season is over: what is under way still comes to its end.</summary>
    protected virtual void Finish(Player player) { }

    /// <summary>
    /// What the player has reached and not fetched. When the season ends, it is sent to her in a letter; its tokens are paid for
    /// like those that she holds.
    /// </summary>
    protected virtual IEnumerable<Goods> Reached(Player player) => [];

    private void End(Player player)
    {
        Finish(player);
        var reached = Reached(player).Concat(Unpack(player)).Where(goods => goods.Id != Perishable)
            .ToLookup(goods => Tokens.Contains(goods.Id));
        Occasions.LeaveSeason(player, row, reached[false]);

        Clear(player);
        player.Ledger.WonStages.ExceptWith(Stages);
        player.All<ProtoShopItem>().RemoveAll(IsOfItsShops);

        var held = Tokens.Select(token => new Goods(token, player.CountOf(token))).Where(goods => goods.Count > 0).ToList();
        player.Pay(held);
        player.All<ProtoItem>().RemoveAll(item => item.Id == Perishable);
        var posted = Letters.Recall(player, [.. Tokens, Perishable]).Where(goods => goods.Id != Perishable);
        Occasions.EndSeason(player, row, [.. held, .. posted, .. reached[true]]);
    }

    private bool IsOfItsShops(ProtoShopItem bought) =>
        DatasManager.TryGet1<ShopData>(bought.Id) is { } good && Shops.Contains(good.ShopID);

    /// <summary>Packs that hold its tokens, also those in letters. Opened later, they would bring what means nothing any more.</summary>
    private List<Goods> Unpack(Player player)
    {
        var packs = DatasManager.Gets<ItemData>().Where(item => item.UsedGetType == UsedGetType.GetItem
            && Goods.In(item.UsedGetPara).Any(goods => Tokens.Contains(goods.Id) || goods.Id == Perishable)).ToList();
        var held = packs.Select(pack => new Goods(pack.ID, player.CountOf(pack.ID))).Where(goods => goods.Count > 0).ToList();
        player.Pay(held);
        return
        [
            .. from pack in held.Concat(Letters.Recall(player, [.. packs.Select(pack => pack.ID)]))
               from goods in Goods.In(DatasManager.Get<ItemData>(pack.Id)!.UsedGetPara)
               select goods with { Count = goods.Count * pack.Count },
        ];
    }
}
