using static Tideward.Data.DataTools;

namespace Tideward.Features.AbilityTest;

/// <summary>Lies beside the readiness page: the boss, how far the player got with it, and what each share of it brings.</summary>
public sealed class ExamSlip : Component
{
    private const int LimitText = 10060305, BestText = 10060306, PassedText = 10060307, LeftText = 10060308;

    [Part] private EnemyPreviewUI boss = null!;
    [Part] private Label result = null!;
    [Part] private Meter life = null!;
    [Part] private BackPackCell lastBlow = null!;
    [Part] private HurtAwardCell[] shares = [];

    /// <param name="room">A neighbour's exam, whose boss has lost a part of its life.</param>
    public void Show(AptitudeTestDescData exam, ATBossView? room)
    {
        boss.Fill(DatasManager.Get<MonsterData>(exam.BossHP[0]));
        var left = 1 - exam.ShareOf(room?.MonserDamageInfo.Values.Sum() ?? 0);
        life.Node.Active = room is not null;
        life.Value = left;

        var most = room is null ? MostDamage(exam) : 0;
        result.Text =
            room is not null ? GetLanguageString(LeftText, Percent(left))
            : DataCenter.Data.Stages.GetValueOrDefault(exam.StageID) is { CompleteCount: > 0, IsOutgrown: false }
                ? GetLanguageString(PassedText)
            : most > 0 ? GetLanguageString(BestText, Percent(exam.ShareOf(most)))
            : GetLanguageString(LimitText);
        HurtAwardCell.Fill(shares, exam, most);

        // A player who passes alone also gets the reward for calling.
        lastBlow.ShowDropItem(exam.LastKillReward[0], exam.LastKillReward[1] + (room is null ? exam.KillReward[1] : 0));
    }

    private static string Percent(float share) => $"{MathF.Round(100 * share)}";

    /// <summary>Of the last try, and of those for which the player called for help.</summary>
    private static int MostDamage(AptitudeTestDescData exam)
    {
        var (player, rooms) = (DataCenter.Data.protoATPlayer, DataCenter.Data.protoATRecordForView.IInitiateOthersLst);
        return rooms.Where(room => room.BossConfID == exam.ID)
            .Select(room => room.DamageValueDic.GetValueOrDefault(DataCenter.Data.User.UserId))
            .Append(player.LastChallengeBossConfId == exam.ID ? player.MonsterDamageInfo.Values.Sum() : 0)
            .Max();
    }
}
