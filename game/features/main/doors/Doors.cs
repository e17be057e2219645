namespace Tideward.Features.Main;

/// <summary>The ways from the home page, its bar and its banners to the features: each asks its gate first.</summary>
public static class Doors
{
    private const int TeamIsOutText = 10011565;
    private const int BaseLevelText = 10013145;
    private const int BaseDateText = 10013146;

    /// <summary>The gates of the banners' targets, by the number of the target.</summary>
    private static readonly string[] LinkGates =
    [
        "", "特惠皮肤", "特殊协议", "招募", "开发", "雷沃祖活动", "贸易契约", "七日奖励", "单人故事",
        "夏日泳装", "联动活动", "万圣狂欢", "临界点", "圣诞节", "春节活动", "商城", "月面大暴走", "Vesta活动",
    ];

    public static void Open(ButtonOpenType feature)
    {
        if (!Passes(DataTools.GetButtonOpenTypeString(feature)))
            return;
        if (NeedsWholeMecha(feature) && (WidgetGroupTools.CheckEmptyWidget() || WidgetGroupTools.CheckEmptyFriendWidget()))
            return;
        DoorFunnels.Report(feature);
        switch (feature)
        {
            case ButtonOpenType.Home:
                OLUIPage.ShowPage<MainPage>();
                break;
            case ButtonOpenType.Sortie:
                GoOut();
                break;
            case ButtonOpenType.Mecha when DataTools.GetFightingStageIndex() != 0:
                UGUITools.ShowGeneralAlter(
                    DataTools.GetLanguageString(TeamIsOutText), cancel: "", okEvent: _ => Open(ButtonOpenType.Sortie));
                break;
            case ButtonOpenType.Base when ObjectionToBase() is { } objection:
                UGUITools.ShowGeneralAlter(objection);
                break;
            case ButtonOpenType.Setting:
                OLUIPage.ShowPage<SettingPage>();
                break;
            case ButtonOpenType.Notice when UICommonData.notice_list is null:
                ServerManager.GetNotice(isLogin: true, null);
                break;
            case ButtonOpenType.Notice:
                OLUIPage.ShowPage<NoticePage>();
                break;
            default:
                throw new NotImplementedException($"the pages of {feature}");
        }
    }

    public static void Open(LinkPage target)
    {
        if (target != LinkPage.None && Passes(LinkGates[(int)target]))
            throw new NotImplementedException($"the page of {target}");
    }

    /// <summary>With a mecha that lacks a main piece, the only way on is to the hangar.</summary>
    private static bool NeedsWholeMecha(ButtonOpenType feature) => feature
        is ButtonOpenType.Home or ButtonOpenType.Sortie or ButtonOpenType.Base or ButtonOpenType.Pilot
        or ButtonOpenType.Recruit or ButtonOpenType.Develop or ButtonOpenType.Warehouse;

    /// <summary>The base begins with the event in which it is repaired, which has a level and a date of its own.</summary>
    private static string? ObjectionToBase()
    {
        if (EventOpening.GetActivityListData(ActivityType.BaseCarPrelude) is not { } repair)
            return null;
        if (int.TryParse(repair.ActivityOpenLimitPara, out var level) && !DataTools.CheckLevelOpenState(level))
            return string.Format(DataTools.GetLanguageString(BaseLevelText), level);

        var opening = DataTools.ToDateTime(repair.ActivityOpenTime);
        return DataCenter.Data.ServerTime > opening ? null : string.Format(DataTools.GetLanguageString(BaseDateText), opening);
    }

    private static void GoOut()
    {
        if (DatasManager.TryGet1<StageData>(DataTools.GetFightingStageIndex()) is { } held)
        {
            if (held.MapID != 0 && held.SceneType != SceneType.CharacterStory)
                throw new NotImplementedException("the way back to a stage map");
            ServerManager.StageComplete(false, 0, 0, 0, 0);
        }

        Game.TryPlayVoice(DataCenter.Data.User.BgGirlId, (int)VoiceInner._task);
        OLUIPage.ShowPage<ChapterPage>();
    }

    private static bool Passes(string gate)
    {
        var isOpen = DataTools.CheckButtonOpen(gate);
        if (!isOpen)
            DataTools.ShowButtonLockAlert(gate);
        return isOpen;
    }
}
