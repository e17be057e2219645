/*
 * Ties the record classes to one protobuf-net contract, so that a list of ProtoBase, such as a
 * block of ResponseOperation.ReturnCache, can mix kinds and decode each record as its own class.
 * The ProtoInclude number tells the kinds apart in the bytes, so a changed or reused one breaks
 * bytes already written. ProtoBufUtils.LoadProtobufType gives a subclass missing here the highest
 * number in use plus one, 107 for the first after this list. ProtoBufUtils.MeetRecords creates one
 * of each non-abstract subclass, which therefore needs a parameterless constructor. IsNew has no
 * tag, so a decoded record starts as new again.
 */
using ProtoBuf;

namespace Tideward.Data;

/// <summary>
/// The base of every record that an answer can carry. A record travels nested under its tag below; the two records with two
/// tags are written under the lower and read under either. Moments are milliseconds since 1970 UTC throughout.
/// </summary>
[ProtoContract]
[ProtoInclude(1, typeof(ProtoPlayer))]
[ProtoInclude(2, typeof(ProtoGirl))]
[ProtoInclude(3, typeof(ProtoWidget))]
[ProtoInclude(4, typeof(ProtoWidgetGroup))]
[ProtoInclude(5, typeof(ProtoBattleGroup))]
[ProtoInclude(8, typeof(ProtoItem))]
[ProtoInclude(10, typeof(ProtoStage))]
[ProtoInclude(11, typeof(ProtoMail))]
[ProtoInclude(12, typeof(ProtoPlayerInfo))]
[ProtoInclude(13, typeof(ProtoRecruit))]
[ProtoInclude(14, typeof(ProtoNotice))]
[ProtoInclude(15, typeof(ProtoAchievement))]
[ProtoInclude(17, typeof(ProtoArea))]
[ProtoInclude(18, typeof(ProtoShopItem))]
[ProtoInclude(19, typeof(ProtoActivity))]
[ProtoInclude(21, typeof(ProtoExpeditionMission))]
[ProtoInclude(22, typeof(ProtoWeeklyMission))]
[ProtoInclude(23, typeof(ProtoAreaDailyMission))]
[ProtoInclude(24, typeof(ProtoActivityDailyMission))]
[ProtoInclude(25, typeof(ProtoCharge))]
[ProtoInclude(26, typeof(ProtoBattleDrop))]
[ProtoInclude(27, typeof(ProtoCollect))]
[ProtoInclude(28, typeof(ProtoViewItem))]
[ProtoInclude(29, typeof(ProtoActivityAchievement))]
[ProtoInclude(30, typeof(ProtoActivityMission))]
[ProtoInclude(31, typeof(ProtoExpeditionMission))]
[ProtoInclude(32, typeof(RewardPool))]
[ProtoInclude(33, typeof(ProtoRanking))]
[ProtoInclude(34, typeof(ProtoPang))]
[ProtoInclude(35, typeof(ProtoAreaMission))]
[ProtoInclude(36, typeof(ProtoBuild))]
[ProtoInclude(37, typeof(ProtoRoleBattleGroup))]
[ProtoInclude(38, typeof(ProtoSevenLogin))]
[ProtoInclude(39, typeof(ProtoTodayTotalInfo))]
[ProtoInclude(40, typeof(ProtoNightmareStage))]
[ProtoInclude(41, typeof(ProtoRookieTask))]
[ProtoInclude(42, typeof(ProtoCG))]
[ProtoInclude(43, typeof(ProtoEffectiveTenRecruitTime))]
[ProtoInclude(44, typeof(ProtoTenRecruit))]
[ProtoInclude(45, typeof(ProtoTenRecruitConfig))]
[ProtoInclude(46, typeof(ProtoShopItemLikeInfo))]
[ProtoInclude(47, typeof(ProtoGacya))]
[ProtoInclude(48, typeof(ProtoBikiniStage))]
[ProtoInclude(49, typeof(ProtoBikiniStageMission))]
[ProtoInclude(50, typeof(ProtoBeachVolleyball))]
[ProtoInclude(51, typeof(ProtoWidgetExchange))]
[ProtoInclude(52, typeof(ProtoBikiniTask))]
[ProtoInclude(53, typeof(ProtoWeeklyStage))]
[ProtoInclude(54, typeof(ProtoWeeklyStage))]
[ProtoInclude(55, typeof(ProtoWeeklyShop))]
[ProtoInclude(56, typeof(ProtoSuitDevelop))]
[ProtoInclude(57, typeof(ProtoMCVBase))]
[ProtoInclude(58, typeof(ProtoMCVRoom))]
[ProtoInclude(59, typeof(ProtoGirlBubble))]
[ProtoInclude(60, typeof(ProtoMCVPreTaskActivity))]
[ProtoInclude(61, typeof(ProtoTechTree))]
[ProtoInclude(62, typeof(ProtoGhostMission))]
[ProtoInclude(63, typeof(ProtoSignInMonth))]
[ProtoInclude(64, typeof(ProtoCriticalPointStage))]
[ProtoInclude(65, typeof(ProtoChristmas))]
[ProtoInclude(66, typeof(ProtoChristmasMission))]
[ProtoInclude(67, typeof(CriticalPointRewardPoolCell))]
[ProtoInclude(68, typeof(ProtoCriticalPointMission))]
[ProtoInclude(69, typeof(ProtoCriticalPointAchievement))]
[ProtoInclude(70, typeof(ProtoCriticalPointJackpot))]
[ProtoInclude(71, typeof(DailyStageCount))]
[ProtoInclude(72, typeof(ProtoTower))]
[ProtoInclude(73, typeof(ProtoTowerStage))]
[ProtoInclude(74, typeof(ProtoTowerBossProperty))]
[ProtoInclude(75, typeof(ProtoTenRecruitHelper))]
[ProtoInclude(76, typeof(ProtoTenRecruitLimit))]
[ProtoInclude(77, typeof(ProtoFriend))]
[ProtoInclude(78, typeof(ProtoATPlayer))]
[ProtoInclude(79, typeof(ProtoATBossInfo))]
[ProtoInclude(80, typeof(ProtoATAssistRecord))]
[ProtoInclude(81, typeof(ProtoFriendInfo))]
[ProtoInclude(82, typeof(ProtoATRecordForView))]
[ProtoInclude(83, typeof(ATBossView))]
[ProtoInclude(84, typeof(ProtoFriendGirlInfo))]
[ProtoInclude(85, typeof(ProtoATBossRankView))]
[ProtoInclude(86, typeof(ATBossRankAwardView))]
[ProtoInclude(87, typeof(ProtoFriendData))]
[ProtoInclude(88, typeof(ProtoQuickCollectMCV))]
[ProtoInclude(89, typeof(ProtoQuickCollectBubble))]
[ProtoInclude(90, typeof(ProtoSeriesLogin))]
[ProtoInclude(91, typeof(ProtoTalentTower))]
[ProtoInclude(92, typeof(ProtoTalentPlayer))]
[ProtoInclude(93, typeof(ProtoBattleMonsterStatus))]
[ProtoInclude(94, typeof(ProtoTask))]
[ProtoInclude(95, typeof(ProtoVestaChapter))]
[ProtoInclude(96, typeof(ProtoVestaDiffDesc))]
[ProtoInclude(97, typeof(ProtoVestaTechRoom))]
[ProtoInclude(98, typeof(ProtoVestaOrder))]
[ProtoInclude(99, typeof(ProtoVestaGirl))]
[ProtoInclude(101, typeof(ProtoVestaBase))]
[ProtoInclude(102, typeof(ProtoVestaAreaRepairInfo))]
[ProtoInclude(103, typeof(ProtoDailyFlag))]
[ProtoInclude(104, typeof(ProtoHistoryView))]
[ProtoInclude(105, typeof(ProtoAccumulateLogin))]
[ProtoInclude(106, typeof(ProtoBikiniBackground))]
public class ProtoBase
{
    // Shares its numbering with the list above, so no subclass can be included under 100. A
    // subclass numbers its own members separately, inside its nested message: tag 1 of ProtoGacya
    // lies within 47 and does not clash with ProtoPlayer's 1. An id of 0 is written in answers but
    // left out by ProtoUtils, and reads back as 0 either way.
    [ProtoMember(100)] public long UserId { get; set; }

    /// <summary>The player has not looked at it yet. Never on the wire.</summary>
    public bool IsNew { get; set; } = true;
}

/// <summary>A record that the server keeps, under this name.</summary>
public interface IStoredRecord
{
    /// <summary>
    /// Static, so generic code can ask the type for its name before it has a record. The summer and
    /// tower records write it as a literal, not derived from the class name: ProtoBikiniBackground
    /// gives "bikiniBackGround", with a capital G. Renaming a class thus leaves the stored name
    /// alone, while changing the literal loses touch with what was kept under the old one.
    /// </summary>
    static abstract string TableName { get; }
}

/// <summary>What an answer does to a record; only <c>Deleted</c> matters to the client.</summary>
public enum ObjState : byte
{
    /// <summary>
    /// What a State holds when nothing sets it. ProtoUtils leaves zeros out, so there it takes no
    /// bytes and a missing State decodes to it; this member has to stay 0.
    /// </summary>
    Default = 0,
    New = 1,
    /// <summary>
    /// Goes into the State of a record that has one, as ProtoBikiniStage does under tag 7.
    /// ProtoGacya and ProtoBeachVolleyball have no State, so an answer cannot mark them this way.
    /// </summary>
    Deleted = 2,
    /// <summary>
    /// The bytes hold the number, not the name, so a new member needs a value of its own and these
    /// keep theirs.
    /// </summary>
    Changed = 3,
}
