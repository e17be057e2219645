using System.Reflection;
using Tideward.Harness.Balance.Economy;
using Tideward.Server;

namespace Tideward.Harness.Tours;

/// <summary>
/// What a sensible player does at home between two fights: she collects what is waiting for her, lets the team wear the best, and
/// spends what she has on the first <see cref="Wish"/> that she can pay for.
/// </summary>
internal sealed class TourGrowth(TourDeeds deeds) : IDisposable
{
    private const int MostWishes = 60;

    /// <summary>Nothing is ever saved here: the wishes are asked of a player object as the server has it.</summary>
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("tideward-wishes-");
    private Database? nobody;

    private static DataCenter_Data Model => DataCenter.Data;

    public void Dispose()
    {
        nobody?.Dispose();
        folder.Delete(recursive: true);
    }

    /// <param name="asked">So often a task wants something strengthened, which may be what she then has no use for.</param>
    public void Grow(int asked = 0)
    {
        Collect(asked);
        for (var wishes = 0; wishes < MostWishes && Grant(); wishes++)
        {
        }
    }

    private void Collect(int asked)
    {
        foreach (var recruit in Model.Recruits.Values.Where(IsDone).ToList())
            Ask(OperationCode.CompleteRecruitGirl, new() { Str_1 = recruit.Id });
        foreach (var build in Model.protoBuild.Values.Where(IsDone).ToList())
            Ask(OperationCode.CompleteBuildWidget, new() { Str_1 = build.Id });
        foreach (var task in Model.protoAreaDailyMission.Values.Where(task => task.RewardState == RewardGetState.Completed)
            .ToList())
            Ask(OperationCode.GetAreaDailyMissionReward, new() { I32_2 = task.Id });
        foreach (var task in Model.protoWeeklyMission.Values.Where(task => task.RewardState == RewardGetState.Completed).ToList())
            Ask(OperationCode.GetWeeklyMissionReward, new() { I32_1 = task.Id });
        if (Model.protoMail.Count > 0)
            Ask(OperationCode.ReadMail, new() { Bool_1 = true });
        foreach (var box in Model.Items.Values.Where(item => item.Num > 0 && IsBox(item.Id)).ToList())
            Ask(OperationCode.ItemUse, new() { I32_1 = box.Id, I32_2 = box.Num });
        foreach (var pilot in DataCenter.GetFightingProtoGirs().OfType<ProtoGirl>().ToList())
            Ask(OperationCode.AutoEquip, new() { Str_1 = pilot.WidgetGroupId });
        deeds.Strengthen(asked);
        var free = Model.Widgets.Values.Where(piece => piece is { WidgetGroupId: "", Locked: false });
        if (Scrap.Of(free, Model.Widgets.Values, Model.WidgetGroup.Values, Model.User.Level) is [_, ..] scrap)
            Ask(OperationCode.WidgetResolve, new() { Str_Array = scrap });
    }

    private static bool IsDone(ITimedJob job) => Timestamps.IsPast(job.EndTime);

    private static bool IsBox(int item) =>
        DatasManager.TryGet1<ItemData>(item) is { UsedGetType: UsedGetType.GetItem or UsedGetType.DropItems };

    private bool Grant()
    {
        var player = Herself();
        return Wish.All
            .Where(wish => DataTools.CheckButtonOpen(wish.Gate))
            .Select(wish => wish.Next(player)).OfType<Step>()
            .Any(step => step.MissingOf(player) is []
                && Enum.TryParse<OperationCode>(step.Operation.GetMethodInfo().Name, out var code) && Ask(code, step.Request));
    }

    /// <summary>The player as the server sees her, made of what the game knows. She is never saved.</summary>
    private Player Herself()
    {
        var player = new Player(nobody ??= new(folder.FullName), Model.User.UserId, default, new(0));
        Fill([Model.User]);
        Fill(Model.Items.Values);
        Fill(Model.Girls.Values);
        Fill(Model.Widgets.Values);
        Fill(Model.WidgetGroup.Values);
        Fill(Model.BattleGroup.Values);
        Fill(Model.Recruits.Values);
        Fill(Model.protoBuild.Values);
        return player;

        void Fill<T>(IEnumerable<T> records) where T : class, IStoredRecord
        {
            foreach (var record in records)
                player.All<T>().Add(record);
        }
    }

    /// <summary>Requests that come too early are refused, and repeated another time.</summary>
    private bool Ask(OperationCode code, RequestOperation request)
    {
        request.OpCode = code;
        return deeds.Do(ServerManager.Request(request));
    }
}
