using System.Collections;
using System.Diagnostics;
using ProtoBuf;
using Tideward.Server;
using Moment = Tideward.Server.Moment;

namespace Tideward.Tests;

/// <summary>
/// Keeps the books of a player to whom everything is open, while every operation there is gets requests that make sense. What
/// comes in must be told in the answer, what goes out must have been there, and no request may pay again and again for nothing.
/// </summary>
public sealed class Accountant : IDisposable
{
    /// <summary>Whatever may be repeated so often without a loss has no end.</summary>
    private const int Repeats = 60;

    /// <summary>How much longer the player tries what has never agreed, each time that a request has come further.</summary>
    private const int Hope = 100;

    /// <summary>The player stays so much less often on a page than she takes refusals.</summary>
    private const int Turns = 10;

    /// <summary>Some operations are accepted once or twice a year, too rarely to be taken at a quiet moment.</summary>
    private const int Rehearsals = 3;

    private const int Riches = 1_000_000, Stock = 500;
    private const int Token = 1000;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("books");
    private readonly Dictionary<OperationCode, Petitions> petitions;
    private readonly SortedSet<string> faults = [];
    private readonly HashSet<OperationCode> accepted = [];
    private readonly Dictionary<int, int> spent = [];
    private readonly Dictionary<OperationCode, TimeSpan> quickest = [];
    private readonly Dictionary<(OperationCode Code, ErrorCode Verdict), int> refusals = [];
    private readonly Database database;
    private readonly Random dice;
    private readonly int patience;
    private OperationCode lastAccepted;
    private Moment now;

    /// <summary>What the player has, once all that had fallen due was worked off; null when it may have changed since.</summary>
    private Dictionary<int, int>? book;

    /// <param name="seed">Decides what the player asks for.</param>
    /// <param name="patience">How often the same refusal sends the player away until another day.</param>
    public Accountant(int seed, int patience)
    {
        this.patience = patience;
        DatasManager.LoadNow(ContentFolder.Packaged);
        petitions = Operations.Built.ToDictionary(code => code, code => new Petitions(code));
        dice = new(seed);
        database = new(folder.FullName);
        now = At(new(2030, 1, 7, 4, 0, 0));
        var player = Visit();
        NewPlayer.Equip(player, skipTutorial: true);
        OpenEverything(player);
        player.Save();
    }

    public int Requests { get; private set; }

    /// <summary>Those operations that have agreed to a request at least once.</summary>
    public IReadOnlySet<OperationCode> Accepted => accepted;

    /// <summary>What each of the others has said, and how often.</summary>
    public IReadOnlyDictionary<OperationCode, string> Refusals => Operations.Built.Except(accepted).ToDictionary(code => code, code =>
        string.Join(", ", refusals.Where(entry => entry.Key.Code == code).OrderByDescending(entry => entry.Value)
            .Select(entry => $"{entry.Key.Verdict} {entry.Value}")));

    /// <summary>How long each takes at best, as other work on the machine may hold it up.</summary>
    public IReadOnlyDictionary<OperationCode, TimeSpan> Quickest => quickest;

    /// <summary>In an ordinary week, and then on the second day of each season of a year.</summary>
    /// <param name="rounds">How often the player asks for everything at each of these times.</param>
    /// <param name="share">Which share of these times, from 0, where several accountants divide the year among them.</param>
    /// <param name="shares">How many they are.</param>
    public IReadOnlyCollection<string> Audit(int rounds, int share = 0, int shares = 1)
    {
        var openings = DatasManager.Gets<ActivityListData>()
            .Select(season => now.WindowAt(season.ActivityOpenTime, season.ActivityCloseTime).Opens).Distinct().Order();
        var times = openings.Select(opens => At(opens.AddDays(1))).Prepend(now).ToList();
        foreach (var moment in times.Where((_, place) => place % shares == share))
        {
            now = moment;
            for (var round = 0; round < rounds; round++, now += TimeSpan.FromHours(dice.Next(1, 24)))
            {
                Supply();
                var codes = Operations.Built.ToArray();
                if (round % 2 > 0)
                    dice.Shuffle(codes);

                // Before others take away what these still wait for.
                foreach (var code in codes.OrderBy(accepted.Contains))
                    Try(code);
                Stay();
            }
        }

        return faults;
    }

    /// <summary>What has never agreed may need all that its page can bring about, and time.</summary>
    private void Stay()
    {
        foreach (var page in Operations.Built.GroupBy(code => petitions[code].Page))
        {
            for (var turn = 0; turn < patience / Turns && !page.All(accepted.Contains); turn++)
            {
                page.ToList().ForEach(Try);
                now += TimeSpan.FromMinutes(dice.Next(60));

                // What has fallen due is worked off before the next request, as it is by the server.
                book = null;
            }
        }
    }

    public void Dispose()
    {
        database.Dispose();
        folder.Delete(recursive: true);
    }

    private static Moment At(DateTime utc) => new((long)(utc - DateTime.UnixEpoch).TotalMilliseconds, Zone: 0);

    private static void OpenEverything(Player player)
    {
        foreach (var stage in DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.StoryMission))
            Progress.RecordWin(player, stage, 0b111);
        foreach (var item in DatasManager.Gets<ItemData>())
            player.Stow(new(item.ID, item.ID < Token + 100 ? Riches : Stock));
        player.Profile.Level = 60;
        player.Profile.IsCompletedMCVPreTask = true;
        Harbour.Open(player);
        foreach (var pilot in GirlTools.Crew)
            player.Enlist(pilot.ID);
        PassingTime.CatchUp(player);
    }

    /// <summary>Some operations want a player who has plenty, and others one who has run out.</summary>
    private void Supply()
    {
        var player = Visit();
        PassingTime.CatchUp(player);
        foreach (var item in DatasManager.Gets<ItemData>())
        {
            if (dice.Next(8) == 0)
                player.All<ProtoItem>().RemoveAll(owned => owned.Id == item.ID);
            else if (player.CountOf(item.ID) < Stock)
                player.Stow(new(item.ID, item.ID < Token + 100 ? Riches : Stock));
        }

        foreach (var pilot in player.All<ProtoGirl>().Where(_ => dice.Next(8) == 0))
            Goodwill.Gain(player, pilot, Riches);
        GrowPieces(player);
        foreach (var record in Records.Kinds.SelectMany(kind => Records.Of(player, kind)))
            Finish(record);
        var strangers = DatasManager.Gets<GuestData>().Where(guest => Neighbours.RelationTo(player, guest.ID) is null);
        if (strangers.OrderBy(_ => dice.Next()).FirstOrDefault() is { } stranger)
            Neighbours.Relate(player, stranger, FriendTypes.ByRequest, now.Milliseconds);
        player.Save();
        Live();
        book = null;
    }

    /// <summary>Now and then the player has found two pieces of a kind. Some are full-grown, and some about to grow.</summary>
    private void GrowPieces(Player player)
    {
        if (dice.Next(4) == 0 && player.FreeBagPlaces() > Settings.BagPlaces / 2)
        {
            foreach (var kind in dice.GetItems(DatasManager.Gets<WidgetData>(), 5))
                player.Receive(new(kind.ID, 2), player.Profile.Level, (WidgetQualityType)dice.Next(5));
        }

        foreach (var piece in player.All<ProtoWidget>().Where(_ => dice.Next(8) == 0))
        {
            piece.StrengthLevel = DataTools.GetWidgetMainProperty(piece)?.IntensifyMax ?? piece.StrengthLevel;
            if (piece.QualityUpTimes > 0 || DataTools.GetHeresyBreakData(piece, 1) is null)
                continue;
            Storeys.Reach(player, piece, dice.Next(PieceGrowth.Storeys));
            Storeys.Feed(piece, dice.Next(2) * Storeys.Height(piece));
        }
    }

    /// <summary>Much of what is on offer has been won and bought, each kind by its own rules.</summary>
    private void Live()
    {
        foreach (var stage in DatasManager.Gets<StageData>().Where(_ => dice.Next(8) > 0))
        {
            Attempt(player =>
            {
                StageRun.Current(player)?.Close();
                StageRun.Begin(player, stage).Win(stars: 0b111);
            });
        }

        foreach (var good in DatasManager.Gets<ShopData>().OrderBy(_ => dice.Next()))
            Attempt(player => ShopOperations.BuyShopItem(player, new() { I32_1 = good.ID, I32_2 = 1 }));
        ManHarbour();
    }

    /// <summary>Every room has a crew, and every workshop its orders. What these cost may come back later.</summary>
    private void ManHarbour()
    {
        var before = BookOf(Visit());
        if (dice.Next(2) == 0)
            Attempt(HarbourOperations.RecoverLeakSourceStatus);

        // Those who came first are in the player's teams.
        var crew = new Queue<int>(Visit().All<ProtoGirl>().Select(pilot => pilot.Id).Reverse());
        foreach (var room in Visit().All<ProtoMCVRoom>())
        {
            var (row, staff) = (RoomWork.RowOf(room), new List<int>());
            while (staff.Count < row.GirlNumLimit && crew.TryDequeue(out var pilot))
                staff.Add(pilot);
            Attempt(player => RoomOperations.DispatchGirl(player, new() { I32_1 = room.Id, Int32_Array = [.. staff] }));
            foreach (var order in DatasManager.Gets<MCVOrderGroupData>().Where(order => order.GroupID == row.OrderGroupID))
                Attempt(player => OrderOperations.PlaceOrder(player, new() { I32_1 = room.Id, I32_2 = order.OrderId }));
        }

        NoteSpent(before, BookOf(Visit()));
    }

    private void Attempt(Action<Player> deed)
    {
        var player = Visit();
        try
        {
            deed(player);
            player.Save();
        }
        catch (Refusal)
        {
            // It is not on offer today.
        }
    }

    /// <summary>Some of what the player's records promise a reward for has been done, or done again.</summary>
    private void Finish(object? part)
    {
        if (part is IDictionary entries)
            part = entries.Values;
        if (part is ICollection parts)
            parts.Cast<object>().ToList().ForEach(Finish);
        else if (part?.GetType().IsDefined(typeof(ProtoContractAttribute), false) == true)
        {
            foreach (var member in part.GetType().GetProperties().Where(member => member.CanWrite && !member.PropertyType.IsPrimitive))
            {
                if (member.GetValue(part) is not RewardGetState state)
                    Finish(member.GetValue(part));
                else if (dice.Next(4) == 0)
                    member.SetValue(part, RewardGetState.Completed);
            }
        }
    }

    private Dictionary<int, int> WorkOff()
    {
        var player = Visit();
        try
        {
            PassingTime.CatchUp(player);
        }
        catch (Exception failure)
        {
            throw new InvalidOperationException($"{lastAccepted} has locked the save.", failure);
        }

        player.Save();
        return BookOf(player);
    }

    private Player Visit() => Visit(++Requests);

    private Player Visit(int luck) => new(database, Accounts.FirstId, now, new(luck));

    private static TimeSpan TimeOf(Player player, RequestOperation request)
    {
        var start = Stopwatch.GetTimestamp();
        Operations.Perform(player, request);
        return Stopwatch.GetElapsedTime(start);
    }

    private void Try(OperationCode code)
    {
        var (player, petition) = (Visit(), petitions[code]);
        var (last, times) = (0, 0);
        var draws = accepted.Contains(code) ? patience : Math.Max(patience, (patience * Hope) - petition.InVain);
        for (var draw = 0; draw < draws && times < patience * Math.Max(1, last); draw++)
        {
            var request = petition.Draw(player, dice);
            if (Do(request, out var isFree) is not { } refusal)
            {
                Exhaust(request, isFree);
                TryWaiting(code);
                return;
            }

            var place = petition.Learn(request, refusal);
            (last, times) = (place, place == last ? times + 1 : 1);
        }
    }

    /// <summary>
    /// What pays for nothing is asked for again. So is anything else now and then, until nothing is left, as others may need that.
    /// </summary>
    private void Exhaust(RequestOperation request, bool isFree)
    {
        var isGreedy = dice.Next(20) == 0 && Waiting(request.OpCode).Any();
        for (var time = 0; (isFree || isGreedy) && time < Repeats; time++)
        {
            if (Do(request, out var isFreeAgain) is not null)
                return;
            isFree &= isFreeAgain;
        }

        if (isFree && !TakesEnergy(request))
            faults.Add($"{request.OpCode} pays for nothing, again and again.");
    }

    /// <summary>
    /// The player may have bought more energy than she can use in a day. It is no item, but a number in a record that falls.
    /// </summary>
    private bool TakesEnergy(RequestOperation request)
    {
        var player = Visit();
        var before = NumbersOf(player);
        try
        {
            Operations.Perform(player, request);
        }
        catch (Refusal)
        {
            return true;
        }

        var after = NumbersOf(player);
        return before.Any(number => after.GetValueOrDefault(number.Key) < number.Value);
    }

    private static Dictionary<(Type Kind, object? Id, string Name), int> NumbersOf(Player player) =>
    (
        from kind in Records.Kinds
        from record in Records.Of(player, kind)
        from member in kind.GetProperties().Where(member => member.PropertyType == typeof(int))
        select ((kind, kind.GetProperty("Id")?.GetValue(record), member.Name), (int)member.GetValue(record)!)
    ).ToDictionary();

    /// <summary>What was just begun may be what an operation of the same page has waited for.</summary>
    private void TryWaiting(OperationCode begun)
    {
        foreach (var code in Waiting(begun).ToList())
            Try(code);
    }

    private IEnumerable<OperationCode> Waiting(OperationCode begun) =>
        Operations.Built.Where(code => petitions[code].Page == petitions[begun].Page && !accepted.Contains(code));

    /// <summary>Answers with the refusal, if there was one, and whether something came in and nothing went out.</summary>
    private Refusal? Do(RequestOperation request, out bool isFree)
    {
        var before = book ??= WorkOff();
        var player = Visit();
        isFree = false;
        TimeSpan time;
        try
        {
            time = TimeOf(player, request);
        }
        catch (Refusal refusal)
        {
            refusals[(request.OpCode, refusal.Code)] = refusals.GetValueOrDefault((request.OpCode, refusal.Code)) + 1;
            return refusal;
        }
        catch (Exception failure)
        {
            faults.Add($"{request.OpCode}: {failure}");
            return new(ErrorCode.ServerError);
        }


        // Nothing has happened until it is saved, so it can be asked for again.
        if (accepted.Add(request.OpCode))
            quickest[request.OpCode] = Enumerable.Range(0, Rehearsals).Min(_ => TimeOf(Visit(Requests), request));
        if (time < quickest[request.OpCode])
            quickest[request.OpCode] = time;
        var after = BookOf(player);
        if (after.Values.Any(count => count < 0))
            faults.Add($"{request.OpCode} takes what is not there.");
        Compare(request.OpCode, before, after, player.Save());
        (book, lastAccepted) = (null, request.OpCode);
        isFree = Gains(before, after) is [_, ..] && Gains(after, before) is [];
        return null;
    }

    /// <summary>One page tells each reward as the bar passes its level, another puts the photo among the prizes.</summary>
    private static bool IsToldByItsPage(OperationCode code, int item) =>
        code == OperationCode.GoodwillLevelUp
        || (code, item) == (OperationCode.GetBikiniBackGroundTaskIDReward, SummerLine.Photo);

    /// <summary>
    /// What the player has paid may come back unannounced, and so may what is left of a pack that diamonds have bought.
    /// </summary>
    private void Compare(
        OperationCode code, Dictionary<int, int> before, Dictionary<int, int> after, Dictionary<DataTypes, List<ProtoBase>> answer)
    {
        var told = answer.GetValueOrDefault(DataTypes.ProtoViewItem, []).Cast<ProtoViewItem>().ToLookup(view => view.Id, view => view.Num);
        NoteSpent(before, after);
        if (after.GetValueOrDefault(ItemIds.Diamonds) >= before.GetValueOrDefault(ItemIds.Diamonds))
            faults.UnionWith(Gains(before, after)
                .Where(id => !IsToldByItsPage(code, id))
                .Where(id => after[id] - before.GetValueOrDefault(id) > told[id].Sum() + spent.GetValueOrDefault(id))
                .Select(id => $"{code} brings {id} and does not say so."));
    }

    private void NoteSpent(Dictionary<int, int> before, Dictionary<int, int> after)
    {
        foreach (var id in Gains(after, before))
            spent[id] = spent.GetValueOrDefault(id) + before[id] - after.GetValueOrDefault(id);
    }

    private static List<int> Gains(Dictionary<int, int> before, Dictionary<int, int> after) =>
        [.. after.Keys.Where(id => after[id] > before.GetValueOrDefault(id))];

    private static Dictionary<int, int> BookOf(Player player) => player.All<ProtoItem>().Select(item => (item.Id, item.Num))
        .Concat(player.All<ProtoWidget>().GroupBy(piece => piece.WidgetConfigId).Select(kind => (kind.Key, kind.Count())))
        .ToDictionary();
}
