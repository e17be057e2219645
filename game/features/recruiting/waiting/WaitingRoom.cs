namespace Tideward.Features.Recruiting;

/// <summary>
/// Those who are on their way, each on a boarding pass. Whoever has arrived is welcomed here, and who cannot wait lets them jump
/// the queue.
/// </summary>
public sealed class WaitingRoom : BaseUI
{
    private const int NobodyText = 10011120, AllHereText = 10011121, NobodyHereText = 10011122, QuickAllText = 10011730;
    private const int BuyText = 10011738, PoorText = 10011981, PoorEndText = 10011982;
    private const int FullFigureMouth = 2;

    /// <summary>The step of the lesson about recruiting that points at the button for one who cannot wait.</summary>
    private const int Lesson = 11, LessonStep = 5;

    private const float CellGap = 1 / 30f, CellDelay = 0.1f;
    private const float LightSeconds = 0.5f;

    /// <summary>How often the buttons ask who has arrived meanwhile.</summary>
    private const float LookSeconds = 0.5f;

    private static readonly Color[] PortColors = [Color.FromHex(0x2E8799), Color.FromHex(0x8A5FD6), Color.FromHex(0xC8483A)];

    [Part] public Button btn_GetAll = null!;
    [Part] private Button btn_jiasuall = null!;
    [Part] private GirRecruitCell duilieItem = null!;
    [Part] private Button LockItem = null!;
    [Part] private Node duiliecontent = null!;
    [Part] private Image hostess = null!;
    [Part] private Label greeting = null!;
    [Stored] private Box jiasuIcon = null!;

    private readonly List<Node> awardLight = [];
    private float sinceLook;

    public Action? EmptyChosen { private get; set; }

    public GirRecruitCell? FirstCell => duiliecontent.Children is [var first, ..] ? first.Get<GirRecruitCell>() : null;

    private static List<ProtoRecruit> Arrived =>
        RecruitCharapterUI.InitProtoRecruit().FindAll(recruit => Timestamps.IsPast(recruit.EndTime));

    private IEnumerable<GirRecruitCell> Cells => duiliecontent.GetAllBelow<GirRecruitCell>();

    public void RefreshDuiLie(bool animate)
    {
        Node.Active = true;
        RefreshDuiLieItem(animate);
        ShowButtons();
        ShowHostess();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_GetAll.OnClick = _ => GetAll();
        btn_jiasuall.OnClick = _ => QuickenAll();
    }

    protected override void OnStep()
    {
        base.OnStep();
        sinceLook += Clock.RealDelta;
        if (sinceLook > LookSeconds)
            ShowButtons();
    }

    protected override void OnDisable() => ClearAwardLight();

    private static RecruitLibraryData LibraryOf(ProtoRecruit recruit) =>
        DatasManager.Get<RecruitLibraryData>(recruit.RecruitLibraryId)!;

    private static void Tell(int text) => UGUITools.ShowGeneralAlter(DataTools.GetLanguageString(text));

    /// <summary>The recruits that are done are welcomed one after another on the same page.</summary>
    private static void Reveal(ProtoRecruit recruit, Action? shown, bool all) => OLUIPage.ShowPage<RecruitShowPage>(
        DataTools.PilotOf(LibraryOf(recruit).StuffID), shown, page => page.closeAction = all ? () => WelcomeNext(page) : null);

    private static void WelcomeNext(RecruitShowPage page)
    {
        if (Arrived is not [var next, ..])
        {
            OLUIPage.ClosePage(page);
            return;
        }

        var request = Welcome(next);
        request.successAction = _ => Reveal(next, null, all: true);
        request.failAction = _ => OLUIPage.ClosePage(page);
    }

    private static HttpManager.Operation Welcome(ProtoRecruit recruit)
    {
        DataCenter.Data.protoView = [];
        return ServerManager.CompleteRecruitGirl(recruit.Id);
    }

    private void RefreshDuiLieItem(bool animate)
    {
        UGUITools.ClearChild(duiliecontent);
        var recruits = RecruitCharapterUI.InitProtoRecruit();
        var queues = Array.FindAll(DatasManager.Gets<RecruitQueueData>(), queue => queue.QueueType == QueueType.RecruitQueue);
        var opened = DataCenter.Data.User.OpenedRecruitQueueNum;
        List<(GirRecruitCell Cell, ProtoRecruit Recruit)> newcomers = [];
        for (var i = 0; i < Math.Min(opened, queues.Length); i++)
        {
            var cell = UGUITools.CloneUIGameObject(duilieItem, duiliecontent);
            cell.empty.Get<Button>()!.OnClick = _ => EmptyChosen?.Invoke();
            if (i >= recruits.Count)
            {
                cell.Refresh(isEmpty: true);
            }
            else if (DataCenter.NewRecruits.Contains(recruits[i].Id))
            {
                cell.Refresh(isEmpty: true);
                newcomers.Add((cell, recruits[i]));
            }
            else
            {
                Fill(cell, recruits[i]);
            }
        }

        if (opened < queues.Length)
        {
            var next = UGUITools.CloneUIGameObject(LockItem, duiliecontent);
            next.Node.Require<Label>("price").SetNumber(queues[opened].DiamondsNeed);
            next.OnClick = _ => BuyQueue(queues[opened].DiamondsNeed);
        }

        DataCenter.NewRecruits.Clear();
        if (newcomers.Count > 0)
            Run(FlyIn(newcomers));
        if (animate)
            AnimatorUtils.PlayCellAnim(duiliecontent, CellGap, CellDelay);
    }

    private IEnumerator<Wait> FlyIn(List<(GirRecruitCell Cell, ProtoRecruit Recruit)> newcomers)
    {
        // Where the cells lie is known once they have been laid out and shown.
        using (OLUIRoot.LockInput())
            yield return Wait.Seconds(CellDelay + newcomers.Count * CellGap + CellDelay);
        foreach (var (cell, recruit) in newcomers.Where(each => each.Cell.IsAlive()))
        {
            AwardBulletEffect.Create(Node.Get<Box>()!, cell.Node.Get<Box>()!, mode: 1, action: () =>
            {
                if (cell.IsAlive())
                    Fill(cell, recruit);
            });
        }
    }

    private void Fill(GirRecruitCell cell, ProtoRecruit recruit)
    {
        var port = DatasManager.Get<RecruitData>(recruit.RecruitDataId);
        cell.protoRecruit = recruit;
        (cell.StartTime, cell.EndTime) = (recruit.StartTime, recruit.EndTime);
        var from = Math.Clamp((port?.RecruitOrder ?? 1) - 1, 0, PortColors.Length - 1);
        cell.card.Require<IconSwitcher>("Who/Camp").SelectIndex = from;
        cell.card.Require<Image>("port").Color = PortColors[from];
        cell.btn_QuickBtn.Node.Require<Label>("price").Text = $"×{LibraryOf(recruit).Acceleration[1]}";
        cell.btn_QuickBtn.OnClick = _ => Quicken(cell, recruit);
        cell.btn_complate.Interactable = true;
        cell.btn_complate.OnClick = _ =>
        {
            cell.btn_complate.Interactable = false;
            var request = Welcome(recruit);
            request.successAction = _ => Run(PlayAwardLight(cell.card, () => Reveal(recruit, ClearAwardLight, all: false)));
            request.failAction = _ => cell.btn_complate.Interactable = true;
        };
        cell.Refresh(isEmpty: false);
    }

    private void ShowButtons()
    {
        sinceLook = 0;
        var (all, arrived) = (DataCenter.Data.Recruits.Count, Arrived.Count);
        btn_jiasuall.Node.Active = all > 0;
        btn_jiasuall.Interactable = all > arrived;
        btn_GetAll.Node.Active = arrived > 0;
    }

    private void ShowHostess()
    {
        if (DataTools.GetGirlSkinDataByGrilId(DataCenter.Data.User.BgGirlId) is not { } skin)
            return;
        hostess.Sprite = Game.Load<Sprite>(skin.Cartoon);
        hostess.Node.GetOrAdd<UIMouth>().CreateFrom(skin.ID, FullFigureMouth);
        greeting.Text = DatasManager.TryGet1<VoiceData>(skin.GetVoiceIdFrom((int)VoiceInner._gacya))?.Text ?? "";
    }

    private void GetAll()
    {
        if (DataCenter.Data.Recruits.Count == 0)
        {
            Tell(NobodyText);
            return;
        }

        if (Arrived is not [var first, ..])
        {
            Tell(NobodyHereText);
            return;
        }

        var request = Welcome(first);
        request.successAction = _ =>
        {
            foreach (var cell in Cells.Where(cell => cell.protoRecruit is ProtoRecruit each && Timestamps.IsPast(each.EndTime)))
                Run(PlayAwardLight(cell.card, cell.protoRecruit == first ? () => Reveal(first, ClearAwardLight, all: true) : null));
        };
    }

    private void QuickenAll()
    {
        if (DataCenter.Data.Recruits.Count == 0)
        {
            Tell(NobodyText);
            return;
        }

        var running = DataCenter.Data.Recruits.Values.Where(recruit => !Timestamps.IsPast(recruit.EndTime)).ToList();
        if (running.Count == 0)
        {
            Tell(AllHereText);
            return;
        }

        var item = LibraryOf(running[0]).Acceleration[0];
        var need = running.Sum(recruit => LibraryOf(recruit).Acceleration[1]);
        var question = string.Format(
            DataTools.GetLanguageString(QuickAllText), need, DatasManager.Get<ItemData>(item)?.Name, DataTools.GetItemNum(item));
        UGUITools.ShowGeneralAlter(question, cancel: "", okEvent: _ => CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            "RecruitQuit", new Dictionary<int, int> { [item] = need },
            () => ServerManager.QuickCompleteRecruitGirl(true).successAction = _ => Hurry([.. Cells.Where(IsRunning)])));

        static bool IsRunning(GirRecruitCell cell) => cell is { protoRecruit: not null, btn_QuickBtn.Node.Active: true };
    }

    private void Quicken(GirRecruitCell cell, ProtoRecruit recruit)
    {
        if (GuideUI.instance?.cmd is { step: LessonStep, group.id: Lesson })
            ZEVavaDor.SendFunnel("59_Tutorial_Character_Call_immediate", true);
        var price = LibraryOf(recruit).Acceleration;
        CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            "girRecruit", new Dictionary<int, int> { [price[0]] = price[1] },
            () => ServerManager.QuickCompleteRecruitGirl(false, recruit.Id).successAction = _ => Hurry([cell]));
    }

    /// <summary>Tickets fly from their counter to those who may come now.</summary>
    private void Hurry(IReadOnlyList<GirRecruitCell> cells)
    {
        foreach (var (index, cell) in cells.Index())
        {
            AwardBulletEffect.Create(jiasuIcon, cell.Node.Get<Box>()!, lockInput: true, action: () =>
            {
                if (index == cells.Count - 1 && Node.ActiveInTree)
                    RefreshDuiLie(animate: false);
            });
        }
    }

    private void BuyQueue(int price)
    {
        if (DataTools.GetCrystal() < price)
        {
            UGUITools.ShowGeneralAlter(
                $"{DataTools.GetLanguageString(PoorText)}{price}{DataTools.GetLanguageString(PoorEndText)}", cancel: "",
                okEvent: _ => Doors.Open(ButtonOpenType.Shop));
            return;
        }

        UGUITools.ShowGeneralAlter(
            string.Format(DataTools.GetLanguageString(BuyText), price), cancel: "",
            okEvent: _ => ServerManager.BuyRecruitQueue().successAction = _ => RefreshDuiLie(animate: false));
    }

    private IEnumerator<Wait> PlayAwardLight(Node target, Action? action)
    {
        using (OLUIRoot.LockInput())
        {
            if (UGUITools.CloneUIGameObject("RecruitAwardLight", target) is { } light)
                awardLight.Add(light);
            yield return Wait.Seconds(LightSeconds);
        }

        action?.Invoke();
    }

    private void ClearAwardLight()
    {
        awardLight.ForEach(light => light.Destroy());
        awardLight.Clear();
    }
}
