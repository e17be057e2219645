namespace Tideward.Features.AbilityTest;

/// <summary>
/// The page of the exams: today's sheet, over it the rooms of those who call for help, and over these the results of one. The way
/// back leads through them in turn.
/// </summary>
public sealed class AbilityTestUI : BaseUI
{
    private const int NoTeaText = 15040, DrunkText = 15041;
    private const int WelcomeText = 10060301, SoldText = 10060302, TooFewText = 10060303;
    private const int ForgetText = 10060309, AppealText = 10060320, StartText = 10019710;
    private const float FadeSeconds = 0.2f;

    private static readonly Color Charged = Palette.Buoy, Empty = Color.FromHex(0x3A4568);

    [Part] public Button btn_addBP = null!;
    [Part] public AbilityTestDayUI ablityTestDay = null!;
    [Part] public AssistRoomsUI abilityTestChildUI = null!;
    [Part] private AbilityTestHurtRankPanelUI abilityTestHurtRankPanelUI = null!;
    [Part] private Button btn_back = null!, btn_weekActivity = null!, btn_TalentTower = null!, btn_Exchange = null!;
    [Part] private Group Content = null!;
    [Part("ablityTestDay")] private Group day = null!;
    [Part] private ExamSlip slip = null!;
    [Part] private Node energy = null!;
    [Part] private Image[] imgBP = [];
    [Part] private Label bpNumTxt = null!, bpTimeTxt = null!;
    [Part] private Node appeal = null!;
    [Part("appeal/SOSPanel")] private AssistancePanel call = null!;

    /// <summary>As rooms and energy count it.</summary>
    public static long Now => (long)(DataCenter.Data.UTCServerTime - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>
    /// The sheet and its grade, unless it was that of a day that is over by now, and whether the rooms lie over them.
    /// </summary>
    public override object? Place
    {
        get => (ablityTestDay.Today, ablityTestDay.Chosen, abilityTestChildUI.Node.Active);
        set
        {
            // How her own call has ended comes first.
            if (abilityTestHurtRankPanelUI.Node.Active)
                return;
            var (then, chosen, hasRooms) = ((int, (int Subject, int Grade), bool))value!;
            if (then != chosen.Subject || then == ablityTestDay.Today)
                ablityTestDay.Chosen = chosen;
            if (hasRooms)
                ShowRooms(true);
        }
    }

    public override void RefreshData(object? data)
    {
        abilityTestHurtRankPanelUI.Node.Active = appeal.Active = false;
        abilityTestChildUI.Reset();
        ShowRooms(false);
        ablityTestDay.Begin();
        if (DataCenter.Data.protoATRecordForView.IInitiateOthersLst.Find(
            room => room.Id == DataCenter.Data.protoATPlayer.EndedCall) is { } ended)
        {
            abilityTestChildUI.ChooseOwn();
            ShowRooms(true);
            ShowResults(ended);
        }
    }

    /// <summary>The rooms have a button each.</summary>
    public void StepOn()
    {
        if (appeal.Active)
            call.StepOn();
        else if (ablityTestDay.Node.Active)
            ablityTestDay.btn_fight.Press();
    }

    /// <summary>The call for help lies over the button that leads back.</summary>
    public void StepBack()
    {
        if (appeal.Active)
            appeal.Active = false;
        else
            btn_back.Press();
    }

    public void ShowRooms(bool on)
    {
        ablityTestDay.Node.Active = !on;
        abilityTestChildUI.Node.Active = on;
        energy.Active = true;
        if (on)
            abilityTestChildUI.Open();
        else
            ablityTestDay.RefreshCalls();
    }

    /// <summary>The last exam was lost, and the player left without a call. She can still make it.</summary>
    public void Appeal()
    {
        appeal.Active = true;
        call.ShowSOS(DatasManager.Get<StageData>(DataCenter.Data.protoATPlayer.LastChallengeBossConfId)!, () =>
        {
            appeal.Active = false;
            Run(ReadCalls());
        });
    }

    /// <summary>Any fight ends the chance to call for help in the last one. While the player still has it, she is asked first.</summary>
    public void AskBefore(Action fight)
    {
        if (DataCenter.Data.protoATPlayer.PreBossUuid > 0)
        {
            UGUITools.ShowGeneralAlter(
                DataTools.GetLanguageString(ForgetText), ok: DataTools.GetLanguageString(AppealText),
                cancel: DataTools.GetLanguageString(StartText), okEvent: _ => Appeal(), cancelEvent: _ => fight(), wayOut: () => { });
        }
        else
        {
            fight();
        }
    }

    public void ShowResults(ATBossView room) => abilityTestHurtRankPanelUI.Show(room, () =>
    {
        abilityTestChildUI.Node.Active = energy.Active = false;
    });

    /// <summary>Beside the readiness page there is only the slip on this boss.</summary>
    /// <param name="room">If the player helps somebody else.</param>
    public Action<bool> MakeRoom(AptitudeTestDescData boss, ATBossView? room = null) => isNarrow =>
    {
        if (IsGone)
            return;
        foreach (var part in new[] { Content, day })
        {
            part.Hittable = !isNarrow;
            part.FadeTo(isNarrow ? 0 : 1, FadeSeconds).InRealTime();
        }

        slip.Node.Active = isNarrow;
        if (isNarrow)
            slip.Show(boss, room);
    };

    protected override void OnCreate()
    {
        btn_back.OnClick = _ => Back();
        btn_weekActivity.OnClick = _ => Doors.Open(ButtonOpenType.SupplyPreparation);
        btn_TalentTower.OnClick = _ => Doors.Open(ButtonOpenType.TalentTower);
        btn_Exchange.OnClick = _ => OLUIPage.ShowPage<SeasonStallPage>(
            new SeasonShelf.Stall(DatasManager.Gets<AptitudeTestData>()[0].ShopID, WelcomeText, SoldText, TooFewText));
        btn_addBP.IsAnswer = true;
        btn_addBP.OnClick = _ => AddBP();
        (ablityTestDay.Page, abilityTestChildUI.Page) = (this, this);
    }

    protected override void OnStep()
    {
        var now = Now;
        var left = Exams.EnergyOf(DataCenter.Data.protoATPlayer).At(now);
        foreach (var (index, mark) in imgBP.Index())
            mark.Color = index < left.Value ? Charged : Empty;
        bpNumTxt.SetNumber(Math.Min(99, left.Value));
        var wait = left.UntilFull(now);
        bpTimeTxt.Text = $"{wait:hh\\:mm}";
    }

    /// <summary>After a call there is one more room.</summary>
    private IEnumerator<Wait> ReadCalls()
    {
        yield return ServerManager.ATGetAssistRecord(false);
        ablityTestDay.RefreshDay();
        ablityTestDay.RefreshCalls();
        if (abilityTestChildUI.Node.Active)
            abilityTestChildUI.Open();
    }

    private void Back()
    {
        if (abilityTestHurtRankPanelUI.Node.Active)
        {
            abilityTestHurtRankPanelUI.Node.Active = false;
            abilityTestChildUI.Node.Active = energy.Active = true;
        }
        else if (abilityTestChildUI.Node.Active)
            ShowRooms(false);
        else
            OLUIPage.ClosePage(page);
    }

    private void AddBP()
    {
        if (DataCenter.Data.Items.GetValueOrDefault(Exams.Tea) is { Num: > 0 } tea)
        {
            Run(UseAlertAlertPage.Use(new ChosenItem(tea, cups => UGUITools.ShowFloatWords(
                DataTools.GetLanguageString(DrunkText, cups, DataTools.GetItemName(Exams.Tea))))));
        }
        else
        {
            UGUITools.Tell(DataTools.GetLanguageString(NoTeaText, DataTools.GetItemName(Exams.Tea)), refusal: InterfaceSound.Error);
        }
    }
}
