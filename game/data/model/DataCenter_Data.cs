/*
 * Holds the player model as plain public members, which the fold classes write as answers arrive.
 * The readonly collections are changed in place, so a reference to one stays current for the life
 * of the model. A member without readonly can be swapped for a new object, so a reader has to come
 * back to the model to see the latest. DataCenter.Reset does not empty this object but puts a
 * fresh one in DataCenter.Data, after which an instance kept elsewhere receives nothing more from
 * the folds. The other half of the class keeps the server's clock, and so loses it at the same
 * moment.
 */
namespace Tideward.Data;

/// <summary>The client's copy of everything the server knows of the player. It lives from login to logout.</summary>
public sealed partial class DataCenter_Data
{
    /// <summary>Absent only until the login is answered; every page behind the login can rely on it.</summary>
    public ProtoPlayer User = null!;
    /// <summary>
    /// Null until the first record comes. After that an empty block leaves the held one in place,
    /// because it is folded with FirstInto.
    /// </summary>
    public ProtoTodayTotalInfo? todayTotalInfo;
    /// <summary>
    /// Starts as a blank record, so a reader needs no null check before the server has sent one.
    /// FirstInto never stores null here.
    /// </summary>
    public ProtoDailyFlag protoDailyFlag = new();
    public ProtoHistoryView protoHistoryView = new();
    /// <summary>
    /// Keyed by ConfigId, not by an id of the record.
    /// </summary>
    public readonly Dictionary<int, ProtoPlayerInfo> protoPlayerInfo = [];

    public readonly Dictionary<int, ProtoGirl> Girls = [];
    public readonly Dictionary<string, ProtoWidget> Widgets = [];
    public readonly Dictionary<string, ProtoWidgetGroup> WidgetGroup = [];
    public readonly Dictionary<int, ProtoBattleGroup> BattleGroup = [];
    public readonly Dictionary<int, ProtoItem> Items = [];
    /// <summary>
    /// Keyed by the id of the collected thing itself. DataCenter.IndexCollection files the entries
    /// other than girls a second time, in ClientData.protoCollects, under the WidgetIntroID of
    /// their table row.
    /// </summary>
    public readonly Dictionary<int, ProtoCollect> protoCollects = [];
    /// <summary>
    /// Being empty has a meaning here: AccountFold takes the next block for the first delivery and
    /// shows none of its backgrounds as new.
    /// </summary>
    public readonly Dictionary<int, ProtoCG> protoCgs = [];

    /// <summary>What the last request has brought. The next one empties it as it goes out.</summary>
    public List<ProtoViewItem> protoView = [];
    /// <summary>
    /// Replaced by each block of drops, so it never mixes two battles' blocks; an empty block
    /// leaves an empty list.
    /// </summary>
    public List<ProtoBattleDrop> BattleDrop = [];

    public readonly Dictionary<int, ProtoArea> areas = [];
    public readonly Dictionary<int, ProtoStage> Stages = [];
    /// <summary>
    /// A mission leaves this map when it is deleted and also when its DailyMissionCompleted is set,
    /// so a missing id does not tell which of the two happened.
    /// </summary>
    public readonly Dictionary<int, ProtoAreaMission> protoAreaMission = [];
    public readonly Dictionary<int, ProtoNightmareStage> protoNightmareStages = [];
    public readonly Dictionary<int, ProtoWeeklyStage> protoWeeklyStages = [];
    public List<ProtoWeeklyShop> protoWeeklyShops = [];

    /// <summary>
    /// The progress held here and in the weekly map is what CampaignFold compares new records with
    /// to fill the lists of changed missions.
    /// </summary>
    public readonly Dictionary<int, ProtoAreaDailyMission> protoAreaDailyMission = [];
    public readonly Dictionary<int, ProtoWeeklyMission> protoWeeklyMission = [];
    public readonly Dictionary<int, ProtoAchievement> protoAchievements = [];
    public readonly Dictionary<int, ProtoExpeditionMission> protoExpeditionMission = [];
    /// <summary>
    /// Keyed by TaskId and emptied before each block, so it shows the last block alone.
    /// </summary>
    public readonly Dictionary<int, ProtoTask> protoTaskDic = [];

    /// <summary>Ascending by id.</summary>
    public readonly List<ProtoRookieTask> protoRookieTasks = [];

    // Missions whose progress moved; the mission pages show them and empty the lists.
    public readonly List<ProtoWeeklyMission> changedWeeklyMissions = [];
    public readonly List<ProtoAreaDailyMission> changedDailyMissions = [];
    /// <summary>
    /// Takes each delivered record without comparing progress, since no earlier copy of these
    /// missions is held to compare with.
    /// </summary>
    public readonly List<ProtoActivityDailyMission> changedActivityDailyMissions = [];

    public readonly Dictionary<int, ProtoSevenLogin> protoSevenLogins = [];
    public readonly Dictionary<int, ProtoSeriesLogin> protoSeriesLoginDic = [];
    public readonly Dictionary<int, ProtoAccumulateLogin> protoAccumulateLoginDic = [];
    /// <summary>
    /// An empty block sets this back to null, unlike the members folded with FirstInto.
    /// </summary>
    public ProtoSignInMonth? protoSignInMonth;

    public readonly Dictionary<string, ProtoRecruit> Recruits = [];
    public readonly Dictionary<string, ProtoBuild> protoBuild = [];
    public readonly Dictionary<int, ProtoTenRecruit> protoTenRecruits = [];
    /// <summary>
    /// The fold adds and replaces offers but removes none, so an offer that a later block leaves
    /// out is still found here.
    /// </summary>
    public readonly Dictionary<int, ProtoTenRecruitConfig> ProtoTenRecruitConfig = [];
    public ProtoSuitDevelop? protoSuitDevelop;

    /// <summary>The piece that the last finished development delivered.</summary>
    public string DevelopWidetId = "";

    public readonly Dictionary<int, ProtoShopItem> protoShop = [];
    public readonly Dictionary<int, ProtoShopItemLikeInfo> protoShopItemLikeInfos = [];
    public readonly Dictionary<int, ProtoCharge> protoCharges = [];

    public readonly Dictionary<string, ProtoMail> protoMail = [];
    public readonly Dictionary<int, ProtoNotice> protoNotice = [];
    /// <summary>
    /// Keyed by rank, not by player, and holds one ranking at a time.
    /// </summary>
    public readonly Dictionary<int, ProtoRanking> protoRankings = [];
    /// <summary>
    /// The relation itself, whose type tells friends, requests and blocked players apart. The cards
    /// to show for them are in protoFriendInfos, and the results of the last search or
    /// recommendation in protoFriendSearchInfos.
    /// </summary>
    public readonly Dictionary<long, ProtoFriend> protoFriends = [];
    public readonly Dictionary<long, ProtoFriendInfo> protoFriendInfos = [];
    public readonly Dictionary<long, ProtoFriendInfo> protoFriendSearchInfos = [];
    public readonly Dictionary<ChatChannels, List<ProtoChatMessage>> protoChatMessageAll = [];
    public readonly List<ProtoChatMessage> protoNewChatMessage = [];

    public ProtoMCVBase? MCVData;
    public ProtoTechTree? protoTechTree;
    public ProtoQuickCollectBubble? protoQuickBubble;
    public ProtoQuickCollectMCV? protoQuickMCV;
    public bool FistPlayPreMCVPlot;

    /// <summary>The rooms of the base by position.</summary>
    public readonly Dictionary<int, ProtoMCVRoom> MCVRoomsDic = [];
    /// <summary>
    /// The rooms of MCVRoomsDic again, grouped by kind. BaseFold.FoldRoom keeps the two in step, so
    /// a room must not be entered in only one of them.
    /// </summary>
    public readonly Dictionary<int, List<ProtoMCVRoom>> MCVRoomsDic_KeyRoomId = [];
    public readonly Dictionary<int, ProtoGirlBubble> MCVProtoGirlBubbleDic = [];
    public readonly Dictionary<int, ProtoMCVPreTaskRoomInfo> PreBaseCarRoomDic = [];
    public readonly List<int> PreBaseCarStageList = [];

    public readonly Dictionary<int, ProtoActivity> activity = [];
    public readonly Dictionary<int, ProtoGhostMission> protoGhostMissions = [];
    public readonly Dictionary<int, ProtoChristmasMission> protoChristmasMissions = [];
    public ProtoChristmas? protoChristmas;

    public readonly Dictionary<BikiniGacyaType, ProtoGacya> protoGacyaDic = [];
    public readonly Dictionary<int, ProtoBikiniTask> protoBikiniTask = [];
    public readonly Dictionary<int, ProtoBikiniBackground> protoBikiniBackgrounds = [];
    public List<ProtoBikiniStage> protoBikiniStages = [];
    public List<ProtoBikiniStageMission> protoBikiniStageMissions = [];
    public ProtoBeachVolleyball? protoBeachVolleyball;
    public ProtoWidgetExchange? protoWidgetExchange;

    public readonly Dictionary<int, ProtoVestaChapter> protoVestaChapterDic = [];
    public readonly Dictionary<int, ProtoVestaGirl> protoVestaGirlDic = [];
    public ProtoVestaBase? protoVestaBase;
    public ProtoVestaAreaRepairInfo? protoVestaAreaRepair;
    public ProtoVestaTechRoom? protoVestaTechRoom;

    public readonly CriticalPointBasicData CriticalPointBasicDatas = new();
    public readonly Dictionary<int, ProtoCriticalPointAchievement> CriticalPointActivityAchi = [];
    public Dictionary<int, ProtoCriticalPointMission> CriticalPointActivityMissions = [];
    public List<CriticalPointRewardPoolCell> CriticalPointCurrentRewardPool = [];

    public ProtoTower? protoTower;
    public ProtoTowerStage? protoTowerStage;
    /// <summary>
    /// Two numbers for each key, cut from the server's text by EventFold.FoldTowerBoss.
    /// </summary>
    public Dictionary<int, int[]> towerBossProperty = [];

    public ProtoATPlayer protoATPlayer = new();
    public ATBossView protoBossView = new();
    public ProtoATRecordForView protoATRecordForView = new();
    public ProtoATBossRankView protoATBossRankView = new();

    /// <summary>
    /// Holds one tower at most, since the fold clears it before storing the first record of a
    /// block.
    /// </summary>
    public readonly Dictionary<int, ProtoTalentTower> protoTalentTowerDic = [];
    public ProtoTalentPlayer protoTalentPlayer = new();
    public Dictionary<int, ProtoRoleBattleGroup> QFGirlBattleGroup = [];
    public Dictionary<int, ProtoGirlBattleStatus> QFGirlBattleStatus = [];

    /// <summary>Operations asked for in this session: 0 while the answer is outstanding, 1 once it has come.</summary>
    public readonly Dictionary<OperationCode, int> getedDataOperations = [];

    /// <summary>
    /// What the client derives for itself from the records. It is created with the model, so a
    /// reset drops it too.
    /// </summary>
    public ClientData ClientData { get; } = new();

    public BattlePower BattlePower { get; } = new();

    /// <summary>The pieces among the awards, but for those that wait in a letter.</summary>
    public IEnumerable<ProtoWidget> AwardedPieces =>
        protoView.Select(award => Widgets.GetValueOrDefault(award.WidgetId)).OfType<ProtoWidget>();

    /// <summary>For whoever shows the awards, so that nobody else does.</summary>
    public List<ProtoViewItem> TakeAwards()
    {
        // The list is handed over and a new one put in its place. Clearing it instead would empty
        // the list that the caller has just received. A second call gets an empty list until
        // another block of awards is folded.
        var awards = protoView;
        protoView = [];
        return awards;
    }
}
