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

    private const int Riches = 1_000_000, Stock = 50;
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

    /// <summary>What she has, once all that had fallen due was worked off; null when it may have changed since.</summary>
    private Dictionary<int, int>? book;

    /// <param name="seed">Decides what she asks for.</param>
    /// <param name="patience">How often the same refusal sends her away until another day.</param>
    public Accountant(int seed, int patience)
    {
        this.patience = patience;
        DatasManager.LoadNow(ContentFolder.Packaged);
        DatasManager.BeforeLoadStaticData();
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
    public IReadOnlyCollection<string> Audit(int rounds)
    {
        var openings = DatasManager.Gets<ActivityListData>()
            .Select(season => now.WindowAt(season.ActivityOpenTime, season.ActivityCloseTime).Opens).Distinct().Order();
        foreach (var moment in openings.Select(opens => At(opens.AddDays(1))).Prepend(now).ToList())
        {
            now = moment;
            for (var round = 0; round < rounds; round++, now += TimeSpan.FromHours(dice.Next(1, 24)))
            {
                Supply();
                var codes = Operations.Built.ToArray();
                if (round % 2 > 0)
                    dice.Shuffle(codes);
                foreach (var code in codes)
                    Try(code);
            }
        }

        return faults;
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
        PassingTime.CatchUp(player);
    }

    /// <summary>Some things can only be asked for by who has plenty, and others only by who has run out.</summary>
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
        foreach (var piece in player.All<ProtoWidget>().Where(_ => dice.Next(8) == 0))
            piece.StrengthLevel = DataTools.GetWidgetMainProperty(piece)?.IntensifyMax ?? piece.StrengthLevel;
        foreach (var record in WrongClock.Kinds.SelectMany(kind => player.ShelfOf(kind).Cast<object>()))
            Finish(record);
        player.Save();
        book = null;
    }

    /// <summary>Some of what her records say is still to be done for a reward has been done.</summary>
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
                else if (state == RewardGetState.Uncompleted && dice.Next(4) == 0)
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

    private Player Visit() => new(database, Accounts.FirstId, now, new(++Requests));

    private void Try(OperationCode code)
    {
        var player = Visit();
        Dictionary<ErrorCode, int> heard = [];
        for (var draw = 0; draw < (accepted.Contains(code) ? patience : patience * 2); draw++)
        {
            var request = petitions[code].Draw(player, dice);
            Refusal? refusal;
            for (var time = 0; Do(request, out refusal) is ([_, ..], []); time++)
            {
                if (time < Repeats)
                    continue;
                faults.Add($"{code} pays for nothing, again and again.");
                return;
            }

            if (refusal is not null && petitions[code].Learn(request, refusal))
                heard.Clear();
            var verdict = refusal?.Code ?? ErrorCode.OK;
            heard[verdict] = heard.GetValueOrDefault(verdict) + 1;
            if (verdict == ErrorCode.OK || (verdict is not (ErrorCode.NotExists or ErrorCode.ParamError) && heard[verdict] == patience))
                return;
        }
    }

    /// <summary>What became more and what became less; nothing if it was refused.</summary>
    private (List<int> Gains, List<int> Losses) Do(RequestOperation request, out Refusal? refusal)
    {
        var before = book ??= WorkOff();
        var player = Visit();
        refusal = null;
        var start = Stopwatch.GetTimestamp();
        try
        {
            Operations.Perform(player, request);
        }
        catch (Refusal caught)
        {
            refusal = caught;
            refusals[(request.OpCode, caught.Code)] = refusals.GetValueOrDefault((request.OpCode, caught.Code)) + 1;
            return ([], []);
        }
        catch (Exception failure)
        {
            faults.Add($"{request.OpCode}: {failure}");
            return ([], []);
        }

        var time = Stopwatch.GetElapsedTime(start);
        quickest[request.OpCode] = accepted.Add(request.OpCode) || time < quickest[request.OpCode] ? time : quickest[request.OpCode];
        var after = BookOf(player);
        if (after.Values.Any(count => count < 0))
            faults.Add($"{request.OpCode} takes what is not there.");
        Compare(request.OpCode, before, after, player.Save());
        (book, lastAccepted) = (null, request.OpCode);
        return (Gains(before, after), Gains(after, before));
    }

    /// <summary>One page tells each reward as the bar passes its level, another puts the photo among the prizes.</summary>
    private static bool IsToldByItsPage(OperationCode code, int item) =>
        code == OperationCode.GoodwillLevelUp
        || (code, item) == (OperationCode.GetBikiniBackGroundTaskIDReward, SummerLine.Photo);

    /// <summary>What she has paid may come back unannounced, and so may what is left of a pack that diamonds have bought.</summary>
    private void Compare(
        OperationCode code, Dictionary<int, int> before, Dictionary<int, int> after, Dictionary<DataTypes, List<ProtoBase>> answer)
    {
        var told = answer.GetValueOrDefault(DataTypes.ProtoViewItem, []).Cast<ProtoViewItem>().ToLookup(view => view.Id, view => view.Num);
        foreach (var id in Gains(after, before))
            spent[id] = spent.GetValueOrDefault(id) + before[id] - after.GetValueOrDefault(id);
        if (after.GetValueOrDefault(ItemIds.Diamonds) >= before.GetValueOrDefault(ItemIds.Diamonds))
            faults.UnionWith(Gains(before, after)
                .Where(id => !IsToldByItsPage(code, id))
                .Where(id => after[id] - before.GetValueOrDefault(id) > told[id].Sum() + spent.GetValueOrDefault(id))
                .Select(id => $"{code} brings {id} and does not say so."));
    }

    private static List<int> Gains(Dictionary<int, int> before, Dictionary<int, int> after) =>
        [.. after.Keys.Where(id => after[id] > before.GetValueOrDefault(id))];

    private static Dictionary<int, int> BookOf(Player player) => player.All<ProtoItem>().Select(item => (item.Id, item.Num))
        .Concat(player.All<ProtoWidget>().GroupBy(piece => piece.WidgetConfigId).Select(kind => (kind.Key, kind.Count())))
        .ToDictionary();
}
