namespace Tideward.UI;

/// <summary>What pages pass on to each other when they change. It is cleared with the player's data.</summary>
public static partial class UICommonData
{
    private const string TalentOpeningLevel = "天赋点系统开启等级";

    public static readonly Dictionary<string, List<Node>> bufferDic = [];
    public static readonly Dictionary<string, float> bufferDicProgress = [];
    public static readonly Dictionary<Node, List<Group>> bufferGraphicDic = [];

    /// <summary>It survives a clearing.</summary>
    public static readonly Dictionary<int, int> dungeonIndex = [];

    /// <summary>The stage that the chart has chosen; 0 for none.</summary>
    public static int stageId;
    public static int areaId
    {
        get;
        set
        {
            // What another area has reached is no gain of this one.
            if (value != field)
                oldAreaProgress = oldEquipProgress = float.NaN;
            field = value;
        }
    }

    public static int areaIndex = -1;

    // What a battle changed on the chapter map, and the state before, so that the map can show the change.
    public static int newAreaIndex = -1;
    public static readonly List<int> newBlockIds = [];
    public static readonly HashSet<int> hideStageIds = [];
    public static readonly HashSet<int> lockStageIds = [];
    public static readonly HashSet<int> newHideStageIds = [];
    public static readonly HashSet<int> newLockStageIds = [];
    public static int oldUnlockMissionId = -1;
    public static float oldAreaProgress = float.NaN;
    public static float oldEquipProgress = float.NaN;

    public static bool isScreenLoading;

    /// <summary>Shown by the next award alert, before its list.</summary>
    public static string awardDesc = "";

    public static int dailyTaskCount;
    public static int expeditionMmissionID = -1;
    public static List<string>? maskStringList;

    /// <summary>When the newest notice that the player has seen was published.</summary>
    public static long noticeTimeStamp;

    public static List<WebNoticeObject>? notice_list;
    public static string noticeMessage = "";

    /// <summary>Whether today's gifts have opened by themselves, which they do once a day.</summary>
    public static bool isShowNotice
    {
        get => LocalUserStorage.giftsShownOn >= Today;
        set
        {
            LocalUserStorage.giftsShownOn = value ? Today : 0;
            LocalUserStorage.Flush();
        }
    }

    public static bool showTupoTaskEff;
    public static bool summerActivityGiftDot = true;
    private static bool talentLimit = true;
    public static bool refineAttributeTip = true, refineOnAndOnTip = true;
    public static bool widgetHerersyTip = true;
    public static bool emptyPlacesTip = true;

    static UICommonData() => World.Resetting += () =>
    {
        ClearCommonData();
        dungeonIndex.Clear();
    };

    /// <summary>Raised by <see cref="ClearCommonData"/>, for pages that keep such state of their own.</summary>
    public static event Action? Cleared;

    public static void SaveNoticeData(NoticeRsp noticeRsp) => SaveNoticeData(noticeRsp.notice);

    public static void SaveNoticeData(List<WebNoticeObject>? notices)
    {
        if (notices is null)
            return;
        notice_list = notices;
        noticeTimeStamp = notices.Select(notice => notice.t).Append(noticeTimeStamp).Max();
    }

    public static bool AreTalentsOpen => !CheckTalentOpen();

    /// <summary>As <see cref="DateOnly"/> counts.</summary>
    private static int Today => DateOnly.FromDateTime(DataCenter.Data.ServerLocalTime).DayNumber;

    /// <summary>True while the talent system is still closed to the player, whatever the name says.</summary>
    public static bool CheckTalentOpen()
    {
        if (talentLimit && DataCenter.Data.User is { } user
            && int.TryParse(DatasManager.GetSysdata(TalentOpeningLevel)?.Value, out var level))
            talentLimit = user.Level < level;
        return talentLimit;
    }

    public static void ClearCommonData()
    {
        bufferDic.Clear();
        bufferDicProgress.Clear();
        bufferGraphicDic.Clear();
        newBlockIds.Clear();
        hideStageIds.Clear();
        lockStageIds.Clear();
        newHideStageIds.Clear();
        newLockStageIds.Clear();
        stageId = areaId = dailyTaskCount = 0;
        areaIndex = newAreaIndex = oldUnlockMissionId = expeditionMmissionID = -1;
        oldAreaProgress = oldEquipProgress = float.NaN;
        isScreenLoading = showTupoTaskEff = false;
        summerActivityGiftDot = talentLimit = refineAttributeTip = refineOnAndOnTip = widgetHerersyTip = emptyPlacesTip = true;
        awardDesc = noticeMessage = "";
        noticeTimeStamp = 0;
        maskStringList = null;
        notice_list = null;
        Cleared?.Invoke();
    }
}
