namespace Tideward.Features.Main;

/// <summary>The ways from the home page, its bar and its banners to the features: each asks its gate first.</summary>
public static class Doors
{
    /// <summary>The one event whose achievements are listed with the ordinary ones.</summary>
    private const int FirstEvent = 1;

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
        switch (feature)
        {
            case ButtonOpenType.Home:
                OLUIPage.ShowPage<MainPage>();
                break;
            case ButtonOpenType.Sortie:
                OLUIPage.ShowPage<ChapterPage>();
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

    /// <summary>How many things wait behind a door, for its red dot.</summary>
    public static int Waiting(ButtonOpenType feature)
    {
        var model = DataCenter.Data;
        var now = DataTools.ToUnixTimestamp(model.ServerTime);
        return !DataTools.CheckButtonOpen(feature) ? 0 : feature switch
        {
            ButtonOpenType.Mail => model.protoMail.Count,
            ButtonOpenType.SevenDayAward =>
                model.protoRookieTasks.Count(task => task.SecondState == RewardGetState.Completed)
                + (DataTools.CheckSevenAward() ? 1 : 0),
            ButtonOpenType.Achievement =>
                model.protoAchievements.Values.Count(each => each.AchvState == RewardGetState.Completed)
                + (model.activity.GetValueOrDefault(FirstEvent)?.ActivityAchievements.Values
                    .Count(each => each.RewardState == RewardGetState.Completed) ?? 0),
            ButtonOpenType.Friend => model.protoFriends.Values.Count(friend =>
                friend is { FriendType: FriendTypes.ByRequest }
                    or { FriendType: FriendTypes.Friend, FriendGiftState: RewardGetState.Completed }),
            ButtonOpenType.Recruit => model.Recruits.Values.Count(recruit => recruit.EndTime < now),
            ButtonOpenType.Develop => model.protoBuild.Values.Count(build => build.EndTime < now),
            _ => 0,
        };
    }

    private static bool Passes(string gate)
    {
        var isOpen = DataTools.CheckButtonOpen(gate);
        if (!isOpen)
            DataTools.ShowButtonLockAlert(gate);
        return isOpen;
    }
}

/// <summary>
/// Makes the button beside it a door to a feature, with a padlock while that is closed and a red dot for what waits.
/// </summary>
public sealed class DoorButton : Component
{
    public ButtonOpenType feature;

    [Part(".")] private Button button = null!;
    [Part] private Node huangdian = null!, padlock = null!;
    [Part("huangdian/Count")] private Label count = null!;

    public void RefreshMark()
    {
        var waiting = Doors.Waiting(feature);
        padlock.Active = !DataTools.CheckButtonOpen(feature);
        huangdian.Active = waiting > 0;
        count.SetNumber(waiting);
    }

    protected override void OnCreate() => button.OnClick = _ => Doors.Open(feature);
}
