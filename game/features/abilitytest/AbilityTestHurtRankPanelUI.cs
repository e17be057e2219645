/*
 * Fills the results panel of a boss that several players have fought. The public Show asks the
 * server for the ranking; on success it wakes the panel, tells the opener and hands the data to
 * the private Show. That one puts the entries in order once, and the same list then serves the
 * player's rank, the podium, the last hit and the rewards. HurtRankCell draws one entry by its
 * index from 0, while ranks shown or looked up for awards count from 1.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.AbilityTest;

/// <summary>The results of a beaten boss: who did how much, who called, who put out the lamp, and what the player gets.</summary>
public sealed class AbilityTestHurtRankPanelUI : Component
{
    private const int Title1 = 10013783, Title2 = 10013784, Title3 = 10013785, OfText = 10060125;
    private const float RiseSeconds = 0.3f, BetweenSeconds = 0.18f, RiseWay = 170;
    /// <summary>
    /// FindIndex gives -1 for a player who is not in the list, and the 1 added to it makes 0.
    /// </summary>
    private const int Absent = 0;

    [Part] private Label helpInfo = null!, myAward = null!, number = null!, bossInitiatorName = null!;
    [Part] private Image bossInitiatorImg = null!;
    [Part] private EnemyPreviewUI sleeper = null!;
    [Part] private HurtRankCell[] hurtRankList = [];
    [Part] private HurtRankCell finalKillCell = null!;
    [Part] private Node myAwardLoopList = null!, myFinalKillPanel = null!;
    [Part] private BackPackCell myAwardCell = null!, myFinalKill = null!;

    /// <summary>Opens when the server has answered.</summary>
    public void Show(ATBossView room, Action opened)
    {
        Game.instance.Run(Ask());

        IEnumerator<Wait> Ask()
        {
            var request = ServerManager.ATBossKillRankView(room.Id);
            yield return request;
            // The request runs on Game.instance and may outlast this panel, hence IsGone. On
            // failure the opener is not told, so the page stays as it was.
            if (!request.IsSuccess() || IsGone)
                yield break;
            Node.Active = true;
            opened();
            Show(DataCenter.Data.protoATBossRankView, room.OriginPlayerId);
        }
    }

    private void Show(ProtoATBossRankView results, long callerId)
    {
        var boss = DatasManager.Get<AptitudeTestDescData>(results.BossConfID)!;
        var ranks = Exams.InOrder(results.RankInfo, entry => (entry.DamageValue, entry.PlayerId)).ToList();
        var self = DataCenter.Data.User.UserId;
        var rank = ranks.FindIndex(entry => entry.PlayerId == self) + 1;
        var caller = ranks.Find(entry => entry.PlayerId == callerId);

        // BossHP holds pairs of monster number and life, so index 0 is the first monster's number.
        sleeper.Fill(DatasManager.Get<MonsterData>(boss.BossHP[0]), isOffDuty: true);
        helpInfo.Text = string.Concat(
            GetLanguageString(Title1), boss.BossDesc, GetLanguageString(Title2), $"{ranks.Count}", GetLanguageString(Title3));
        myAward.Text = rank == Absent ? "–" : $"{rank}";
        number.Text = GetLanguageString(OfText, ranks.Count);
        bossInitiatorName.Text = results.OriginPlayerName;
        bossInitiatorImg.Sprite = HurtRankCell.HeadOf(caller);
        finalKillCell.Show(boss, ranks, ranks.FindIndex(entry => entry.PlayerId == results.KillerId));
        foreach (var (place, cell) in hurtRankList.Index())
        {
            // With two fighters the third cell gets -1 and hides itself.
            cell.Show(boss, ranks, place < ranks.Count ? place : -1);
            Rise(cell.Node.Get<Box>()!, hurtRankList.Length - 1 - place);
        }

        // Rewards for rank, for damage and for having called, in one flat list. At rank 0 the
        // check keeps ranks[rank - 1] from reading index -1. The reward for the last hit has its
        // own panel below.
        int[] goods =
        [
            .. Exams.AwardForRank(boss.ID, rank)?.Reward ?? [],
            .. rank == Absent ? [] : Exams.AwardForDamage(boss, ranks[rank - 1].DamageValue)?.Reward ?? [],
            .. callerId == self ? boss.KillReward : [],
        ];
        // The same item can come from several rewards: 2 and 3 of it become one cell with 5.
        BackPackCell.Fill(
            myAwardLoopList, myAwardCell,
            [
                .. from each in Goods.In(goods)
                   group each.Count by DatasManager.Get<ItemData>(each.Id)! into same
                   orderby same.Key.ItemQualityType descending, same.Key.ItemType descending, same.Key.ID descending
                   select new Goods(same.Key.ID, same.Sum()),
            ]);
        myFinalKillPanel.Active = results.KillerId == self;
        if (myFinalKillPanel.Active)
            myFinalKill.ShowDropItem(boss.LastKillReward[0], boss.LastKillReward[1]);
    }

    /// <summary>The third place comes first.</summary>
    private void Rise(Box podium, int turn)
    {
        // The goal is Y 0 whatever the present height, so a rise that is started again still ends
        // there. The cell is lowered at once because its tween may wait: of three cells, the first
        // place waits 2 × 0.18 = 0.36 seconds.
        var place = podium.At with { Y = 0 };
        podium.At = place with { Y = -RiseWay };
        Tween.To(-RiseWay, 0, RiseSeconds, y => podium.At = place with { Y = y })
            .After(turn * BetweenSeconds).On(this).Eased(Ease.OutBack).InRealTime();
    }
}

/// <summary>A player who has fought: her share of the boss, and what her place brings.</summary>
public sealed class HurtRankCell : Component
{
    [Part] private Label roleName = null!, hurtValue = null!;
    [Part(Optional = true)] private Image? figure = null, headImage = null;
    [Part] private BackPackCell awardItem = null!;

    public static Sprite? HeadOf(ATBossRankAwardView? entry) =>
        Game.Load<Sprite>(DatasManager.TryGet1<GirlSkinData>(entry?.ViewIcon ?? 0)?.HeadIcon_square ?? "");

    /// <param name="place">From 0; negative for nobody.</param>
    public void Show(AptitudeTestDescData boss, List<ATBossRankAwardView> ranks, int place)
    {
        Node.Active = place >= 0;
        if (place < 0)
            return;
        var entry = ranks[place];
        roleName.Text = entry.PlayerName;
        // A share of 0.1234 reads 12.34%. The quotes keep the percent sign literal; a bare one
        // would multiply by 100 again.
        hurtValue.SetNumber(100 * boss.ShareOf(entry.DamageValue), "0.00'%'");
        // Without the optional image the right-hand side is not evaluated, so no picture is looked
        // up.
        figure?.Sprite = SmallPilot.Of(DatasManager.TryGet1<GirlSkinData>(entry.ViewIcon), isGlad: place == 0);
        headImage?.Sprite = HeadOf(entry);
        var award = Exams.AwardForRank(boss.ID, place + 1)?.Reward;
        awardItem.Node.Active = award is not null;
        if (award is not null)
            awardItem.ShowDropItem(award[0], award[1]);
    }
}
