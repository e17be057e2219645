/*
 * Folds the blocks about events and challenge modes into DataCenter.Data. Unlike the account and
 * campaign folds it is not told the operation, so a block is treated alike whichever request
 * brought it. Simple kinds are stored straight from the switch, by key, as a single record or as a
 * whole list; the critical point, the tower boss and the talent tower have methods of their own
 * because their records are taken apart or compared first. Events go out after the data they
 * announce is in the model.
 */
namespace Tideward.Data;

/// <summary>Folds the blocks about timed events and challenge modes.</summary>
internal static class EventFold
{
    private static DataCenter_Data Model => DataCenter.Data;

    public static void Fold(DataTypes kind, RecordBlock block)
    {
        // Only logs the arrival; these kinds are folded by the switch below like the others.
        if (kind is DataTypes.ProtoCriticalPointStage or DataTypes.ProtoCriticalPointAchievement
            or DataTypes.ProtoCriticalPointJackpot)
            Log.Info($"收到了 {kind}  协议！！！！！！");

        switch (kind)
        {
            case DataTypes.ProtoActivity:
                block.Into(Model.activity, r => r.Id);
                break;
            case DataTypes.ProtoActivityDailyMission:
                // No map of these missions is kept, so the records are collected as they come
                // until a page empties the list.
                Model.changedActivityDailyMissions.AddRange(block.All<ProtoActivityDailyMission>());
                break;
            case DataTypes.ProtoGhostMission:
                block.Into(Model.protoGhostMissions, r => r.Id);
                break;
            case DataTypes.ProtoChristmas:
                block.FirstInto(ref Model.protoChristmas);
                break;
            case DataTypes.ProtoChristmasMission:
                block.Into(Model.protoChristmasMissions, r => r.Id, r => r.State == ObjState.Deleted);
                break;
            case DataTypes.ProtoGacya:
                block.Into(Model.protoGacyaDic, r => r.Id);
                break;
            case DataTypes.ProtoBikiniStage:
                // The block is the complete list: stages it does not name are gone, and an empty
                // block empties it.
                Model.protoBikiniStages = block.All<ProtoBikiniStage>();
                break;
            case DataTypes.ProtoBikiniStageMission:
                Model.protoBikiniStageMissions = block.All<ProtoBikiniStageMission>();
                break;
            case DataTypes.ProtoBeachVolleyball:
                // An empty block is reported as an error, and the record held before stays in use.
                if (!block.FirstInto(ref Model.protoBeachVolleyball))
                    Log.Error("ProtoBeachVolleyball count ==0");
                break;
            case DataTypes.ProtoWidgetExchange:
                if (!block.FirstInto(ref Model.protoWidgetExchange))
                    Log.Error("ProtoWidgetExchange count ==0");
                break;
            case DataTypes.ProtoBikiniTask:
                block.Into(Model.protoBikiniTask, r => r.Id, r => r.State == ObjState.Deleted);
                break;
            case DataTypes.ProtoBikiniBackground:
                block.Into(Model.protoBikiniBackgrounds, r => r.Id, r => r.State == ObjState.Deleted);
                break;
            case DataTypes.ProtoCriticalPointStage:
                block.All<ProtoCriticalPointStage>().ForEach(FoldCriticalPoint);
                break;
            case DataTypes.ProtoCriticalPointAchievement:
                block.Into(Model.CriticalPointActivityAchi, r => r.Id);
                break;
            case DataTypes.ProtoCriticalPointJackpot:
                // Each record overwrites the same fields, so the last one in the block is what
                // remains.
                block.All<ProtoCriticalPointJackpot>().ForEach(FoldJackpot);
                break;
            case DataTypes.ProtoTower:
                // No event is sent for an empty block, as nothing has changed.
                if (block.FirstInto(ref Model.protoTower))
                    MessageCenter.Dispatch(MsgType.ProtoTower);
                break;
            case DataTypes.ProtoTowerStage:
                if (block.FirstInto(ref Model.protoTowerStage))
                    MessageCenter.Dispatch(MsgType.ProtoTowerStage);
                break;
            case DataTypes.ProtoTowerBossProperty:
                FoldTowerBoss(block);
                break;
            case DataTypes.ProtoATPlayer:
                if (block.FirstInto(ref Model.protoATPlayer))
                    MessageCenter.Dispatch(MsgType.GetProtoATPlayer);
                break;
            case DataTypes.ProtoATRecordForView:
                block.FirstInto(ref Model.protoATRecordForView);
                break;
            case DataTypes.ATBossView:
                block.FirstInto(ref Model.protoBossView);
                break;
            case DataTypes.ProtoATBossRankView:
                block.FirstInto(ref Model.protoATBossRankView);
                break;
            case DataTypes.ProtoTalentTower:
                FoldTalentTower(block);
                break;
            case DataTypes.ProtoTalentPlayer:
                block.FirstInto(ref Model.protoTalentPlayer);
                break;
            case DataTypes.ProtoVestaChapter:
                block.Into(Model.protoVestaChapterDic, r => r.Id);
                break;
            case DataTypes.ProtoVestaTechRoom:
                block.FirstInto(ref Model.protoVestaTechRoom);
                break;
            case DataTypes.ProtoVestaGirl:
                block.Into(Model.protoVestaGirlDic, r => r.Id);
                break;
            case DataTypes.ProtoVestaBase:
                block.FirstInto(ref Model.protoVestaBase);
                break;
            case DataTypes.ProtoVestaAreaRepairInfo:
                block.FirstInto(ref Model.protoVestaAreaRepair);
                break;
        }
    }

    private static void FoldCriticalPoint(ProtoCriticalPointStage stage)
    {
        // The model keeps one such object for its whole life, and both critical point methods
        // write into it, each its own fields.
        var basic = Model.CriticalPointBasicDatas;
        // Has to be worked out before the next line overwrites the old count.
        var changed = basic.ChallengeTimes != stage.ChallengeTimes;
        basic.ChallengeTimes = stage.ChallengeTimes;
        basic.ChallengeRefreshTime = stage.ChallengeRefreshTime;
        Model.CriticalPointActivityMissions = stage.ActivityMissions;
        // Going from 3 to 2 challenges sends the event, once the refresh time and missions are
        // stored too. If only the refresh time or the missions differ, they are stored silently.
        if (changed)
            MessageCenter.Dispatch(MsgType.CriticalPointChallengeChanged);
    }

    private static void FoldJackpot(ProtoCriticalPointJackpot jackpot)
    {
        var basic = Model.CriticalPointBasicDatas;
        // The broadcast tells of a change of this flag only, so an answer that repeats the same
        // value sends nothing. The flag is stored first, so a listener reads the new value.
        if (basic.IsHaveFreeResetTimes != jackpot.IsHaveFreeResetTimes)
        {
            basic.IsHaveFreeResetTimes = jackpot.IsHaveFreeResetTimes;
            MessageBus.Broadcast("CriticalPoint_RreshFreeTime");
        }

        // The rest is copied whether or not the flag changed. The pool lives in the model itself,
        // the counters and the other values in the shared basic object.
        Model.CriticalPointCurrentRewardPool = jackpot.CurrentRewardPool;
        basic.RewardIndexList = jackpot.RewardIndexList;
        basic.LuckyValue = jackpot.LuckyValue;
        basic.JackpotType = jackpot.JackpotType;
        basic.RewardPoolFreeResetTimes = jackpot.RewardPoolFreeResetTimes;
        basic.RewardPoolGoldResetTimes = jackpot.RewardPoolGoldResetTimes;
        basic.CurrJackpotDrawTimes = jackpot.CurrJackpotDrawTimes;
    }

    private static void FoldTowerBoss(RecordBlock block)
    {
        // Without a record the old properties stay and no event is sent.
        if (block.First<ProtoTowerBossProperty>() is not { } boss)
            return;

        // Keeps the first two numbers of each text, so "120,35,7" becomes 120 and 35. A text with
        // fewer than two parts, or with one of these two not a number, throws; the new map is
        // assigned only when complete, so the old one then stays whole.
        Model.towerBossProperty = boss.BossProperty.ToDictionary(
            entry => entry.Key,
            entry => entry.Value.Split(',')[..2].Select(int.Parse).ToArray());
        MessageCenter.Dispatch(MsgType.ProtoTowerBossProperty);
    }

    private static void FoldTalentTower(RecordBlock block)
    {
        // Cleared before looking at the block, so an empty one means that no tower is held, and a
        // tower with another id does not stay beside the new one.
        Model.protoTalentTowerDic.Clear();
        if (block.First<ProtoTalentTower>() is not { } tower)
            return;

        Model.protoTalentTowerDic[tower.Id] = tower;
        // Passes the girls of the tower and their status on for quick formation, with a single
        // group. After an empty block this is not reached, and what was saved before is not
        // touched from here.
        QuickFormationTools.SaveQFGirlBattleInfo(tower.CurGirls, tower.GirlsStatus, maxGroupNum: 1);
    }
}
