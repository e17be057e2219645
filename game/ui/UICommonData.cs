namespace Tideward.UI;

/// <summary>What pages leave for each other across page changes: the chosen stage, marks on the chapter map, notices.</summary>
public static partial class UICommonData
{
    public static int stageId;
    public static int areaId;
    public static int areaIndex = -1;
    public static int newAreaIndex = -1;
    public static int battleScene;
    public static int stageStarMark;
    public static bool isStageWin;

    public static readonly List<int> newBlockIds = [];
    public static readonly HashSet<int> hideStageIds = [];
    public static readonly HashSet<int> lockStageIds = [];
    public static readonly HashSet<int> newHideStageIds = [];
    public static readonly HashSet<int> newLockStageIds = [];

    // What the chapter map showed before the last change, so that it can play the difference.
    public static int oldUnlockMissionId = -1;
    public static float oldAreaProgress = float.NaN;
    public static float oldEquipProgress = float.NaN;

    /// <summary>When the newest notice that the player has seen was published.</summary>
    public static long noticeTimeStamp;
    public static List<WebNoticeObject>? notice_list;

    public static void SaveNoticeData(NoticeRsp noticeRsp) => SaveNoticeData(noticeRsp.notice);

    public static void SaveNoticeData(List<WebNoticeObject>? notices)
    {
        if (notices is null)
            return;

        notice_list = notices;
        noticeTimeStamp = notices.Select(notice => notice.t).Append(noticeTimeStamp).Max();
    }

    public static void ClearCommonData()
    {
        stageId = areaId = battleScene = stageStarMark = 0;
        areaIndex = newAreaIndex = oldUnlockMissionId = -1;
        oldAreaProgress = oldEquipProgress = float.NaN;
        isStageWin = false;
        newBlockIds.Clear();
        hideStageIds.Clear();
        lockStageIds.Clear();
        newHideStageIds.Clear();
        newLockStageIds.Clear();
        noticeTimeStamp = 0;
        notice_list = null;
    }
}
