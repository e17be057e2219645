namespace Tideward.Features.Recruiting;

/// <summary>
/// The moment in which pilots come aboard. Shown with a pilot's row, or with a list of the items that brought several.
/// </summary>
public sealed class RecruitShowPage : OLUIPage<RecruitShowUI>
{
    /// <summary>Whether the pilot's letter comes first.</summary>
    public bool isShowCard;

    /// <summary>Whether the pilot is known to be aboard already. If unset, the last answer tells.</summary>
    public bool isHaveGirl;

    /// <summary>Replaces closing the page.</summary>
    public Action? closeAction;

    public RecruitShowPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/RecruitCharapterUI/RecruitShowUI";
        destoryOnDisable = true;
    }

    protected override bool IsPassing => true;

    protected override bool OnlyTells => true;

    /// <summary>
    /// Introduces a pilot who was among other rewards, over the page that lists them. One who was aboard already has the count 0.
    /// </summary>
    public static IEnumerator<Wait> Welcome(ProtoViewItem award) => Welcome(award.GetGirlData(), isKnown: award.Num == 0);

    /// <summary>The game was closed before she had stepped ashore.</summary>
    public static IEnumerator<Wait> WelcomeUnseen() =>
        DataCenter.Data.Girls.ContainsKey(LocalUserStorage.unseenRecruit)
            ? Welcome(DatasManager.Get<GirlData>(LocalUserStorage.unseenRecruit), isKnown: false)
            : Enumerable.Empty<Wait>().GetEnumerator();

    private static IEnumerator<Wait> Welcome(GirlData? pilot, bool isKnown)
    {
        var isWelcomed = false;
        ShowPage<RecruitShowPage>(
            pilot,
            () => OLUIRoot.ForceActiveEventSystem(true),
            show =>
            {
                show.type = UIType.PopUp;
                (show.isShowCard, show.isHaveGirl) = (false, isKnown);
                show.closeHandler = () => isWelcomed = true;
            });
        try
        {
            yield return Wait.Until(() => isWelcomed);
        }
        finally
        {
            OLUIRoot.ForceActiveEventSystem(false);
        }
    }

    public override void Refresh()
    {
        switch (data)
        {
            case GirlData pilot:
                ui.Show(pilot, isShowCard, isHaveGirl, closeAction);
                break;
            case List<ProtoViewItem> pilots:
                ui.Show(pilots);
                break;
            case null:
                Log.Error("没有接收到机娘数据！");
                break;
        }
    }

    public override void StepBack() => ui.StepOn();

    public override void StepOn() => ui.StepOn();

    protected override void Reset()
    {
        base.Reset();
        (isShowCard, isHaveGirl, closeAction, type) = (true, false, null, UIType.Normal);
    }

    /// <summary>A moment of suspense: there is no music until the pilot has spoken. Over a list of rewards it plays on.</summary>
    protected override void StopBGM()
    {
        if (type == UIType.Normal)
            Game.instance.criManager.Stop(SoundSetting.Music);
    }
}
