namespace Tideward.Features.Recruiting;

/// <summary>
/// The places in which jobs take their time, each a <see cref="GirRecruitCell"/>. New jobs fly in, finished ones can be
/// collected, and an impatient player can pay to finish the others.
/// </summary>
public abstract class JobRoom : BaseUI
{
    private const int NobodyText = 10011120, AllDoneText = 10011121, NoneDoneText = 10011122, PoorText = 10011981;
    private const float CellGap = 1 / 30f, CellDelay = 0.1f;

    /// <summary>How often the buttons check what has been finished.</summary>
    private const float LookSeconds = 0.5f;

    [Part] public Button btn_GetAll = null!;
    [Part] private Button btn_jiasuall = null!;
    [Part] private GirRecruitCell duilieItem = null!;
    [Part] private Button LockItem = null!;
    [Part] private Node duiliecontent = null!;
    [Stored] private Box jiasuIcon = null!;

    private HttpManager.Operation? hurrying;
    private float sinceLook;

    public Action? EmptyChosen { private get; set; }

    public GirRecruitCell? FirstCell => duiliecontent.Children is [var first, ..] ? first.Get<GirRecruitCell>() : null;

    protected abstract QueueType Queue { get; }

    protected abstract int OpenedPlaces { get; }

    /// <summary>Sorted by the time at which they began.</summary>
    protected abstract IReadOnlyList<ITimedJob> Jobs { get; }

    /// <summary>The jobs that no room has shown yet.</summary>
    protected abstract HashSet<string> NewJobs { get; }

    /// <summary>Asks whether to open one more place, and how the question about the shop ends.</summary>
    protected abstract (int Buy, int PoorEnd) PlaceTexts { get; }

    /// <summary>The actions by which the player may say "do not ask again".</summary>
    protected abstract (string One, string All) SpeedUpKeys { get; }

    protected AwardLights Lights { get; } = new();

    protected IEnumerable<GirRecruitCell> Cells => duiliecontent.GetAllBelow<GirRecruitCell>();

    private List<ITimedJob> Done => [.. Jobs.Where(IsDone)];

    /// <summary>Why nothing more can begin while all places are taken.</summary>
    /// <param name="queue">Whose places.</param>
    /// <param name="jobs">What takes them.</param>
    /// <param name="done">The text while one of them waits to be collected.</param>
    /// <param name="running">While none does, and another place could be opened.</param>
    /// <param name="most">The same with all places open; it may name their number.</param>
    public static string WhyFull(QueueType queue, IReadOnlyCollection<ITimedJob> jobs, int done, int running, int most) =>
        jobs.Any(IsDone) ? DataTools.GetLanguageString(done)
        : Array.Exists(DatasManager.Gets<RecruitQueueData>(), place => place.QueueType == queue && place.QueueOrder > jobs.Count)
        ? DataTools.GetLanguageString(running)
        : DataTools.GetLanguageString(most, DataTools.GetChinaeseNummber(jobs.Count));

    public virtual void RefreshDuiLie(bool animate)
    {
        Node.Active = true;
        RefreshDuiLieItem(animate);
        ShowButtons();
    }

    protected static RecruitLibraryData LibraryOf(ITimedJob job) => DatasManager.Get<RecruitLibraryData>(job.RecruitLibraryId)!;

    protected static bool IsDone(ITimedJob job) => Timestamps.IsPast(job.EndTime);

    /// <summary>What the card tells of this job.</summary>
    protected abstract void Dress(GirRecruitCell cell, ITimedJob job);

    protected abstract HttpManager.Operation Complete(ITimedJob job);

    /// <summary>Whether there is room for what a job has made. If not, the player has been told.</summary>
    protected virtual bool HasRoom() => true;

    /// <summary>The server has handed over what the job made.</summary>
    protected abstract void Reveal(ITimedJob job);

    protected abstract void CompleteAll(IReadOnlyList<ITimedJob> done);

    protected abstract HttpManager.Operation SpeedUp(bool all, string id = "");

    protected abstract HttpManager.Operation BuyPlace();

    protected abstract void AskToSpeedUpAll(Goods price, Action confirmed);

    protected virtual void ReportSpeedUp()
    {
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_GetAll.OnClick = _ => GetAll();
        btn_jiasuall.Price = Payment.Goods;
        btn_jiasuall.OnClick = _ => QuickenAll();
    }

    protected override void OnStep()
    {
        base.OnStep();
        sinceLook += Clock.RealDelta;
        if (sinceLook > LookSeconds)
            ShowButtons();
    }

    protected override void OnDisable() => Lights.Clear();

    private void RefreshDuiLieItem(bool animate)
    {
        UGUITools.ClearChild(duiliecontent);
        var jobs = Jobs;
        var queues = Array.FindAll(DatasManager.Gets<RecruitQueueData>(), queue => queue.QueueType == Queue);
        List<(GirRecruitCell Cell, ITimedJob Job)> newcomers = [];
        for (var i = 0; i < Math.Min(OpenedPlaces, queues.Length); i++)
        {
            var cell = UGUITools.CloneUIGameObject(duilieItem, duiliecontent);
            cell.empty.Get<Button>()!.OnClick = _ => EmptyChosen?.Invoke();
            if (i >= jobs.Count)
            {
                cell.Refresh(isEmpty: true);
            }
            else if (NewJobs.Contains(jobs[i].Id))
            {
                cell.Refresh(isEmpty: true);
                newcomers.Add((cell, jobs[i]));
            }
            else
            {
                Fill(cell, jobs[i]);
            }
        }

        if (OpenedPlaces < queues.Length)
        {
            var price = queues[OpenedPlaces].DiamondsNeed;
            var next = UGUITools.CloneUIGameObject(LockItem, duiliecontent);
            next.Node.Require<Label>("price").SetNumber(price);
            next.Price = Payment.Salt;
            next.OnClick = _ => BuyQueue(price);
        }

        NewJobs.Clear();
        if (newcomers.Count > 0)
            Run(FlyIn(newcomers));
        if (animate)
            AnimatorUtils.PlayCellAnim(duiliecontent, CellGap, CellDelay);
    }

    private IEnumerator<Wait> FlyIn(List<(GirRecruitCell Cell, ITimedJob Job)> newcomers)
    {
        // The places of the cells are known only after they have been laid out and shown.
        using (OLUIRoot.LockInput())
            yield return Wait.Seconds(CellDelay + newcomers.Count * CellGap + CellDelay);
        foreach (var (cell, job) in newcomers.Where(each => each.Cell.IsAlive()))
        {
            AwardBulletEffect.Create(Node.Get<Box>()!, cell.Node.Get<Box>()!, mode: 1, action: () =>
            {
                if (cell.IsAlive())
                    Fill(cell, job);
            });
        }
    }

    private void Fill(GirRecruitCell cell, ITimedJob job)
    {
        cell.protoRecruit = job;
        (cell.StartTime, cell.EndTime) = (job.StartTime, job.EndTime);
        Dress(cell, job);
        cell.btn_QuickBtn.Node.Require<Label>("price").Text = $"×{LibraryOf(job).Acceleration[1]}";
        cell.btn_QuickBtn.Price = Payment.Goods;
        cell.btn_QuickBtn.OnClick = _ => Quicken(cell, job);
        cell.btn_complate.Interactable = true;
        cell.btn_complate.OnClick = _ =>
        {
            if (!HasRoom())
                return;
            cell.btn_complate.Interactable = false;
            var request = Complete(job);
            request.successAction = _ => Run(Lights.Play(cell.card, () => Reveal(job)));
            request.failAction = _ => cell.btn_complate.Interactable = true;
        };
        cell.Refresh(isEmpty: false);
    }

    /// <summary>The same jobs in the same places, as the server has them now.</summary>
    private void FillAgain()
    {
        foreach (var cell in Cells.ToList())
        {
            if (Jobs.FirstOrDefault(job => job.Id == cell.protoRecruit?.Id) is { } job)
                Fill(cell, job);
        }

        ShowButtons();
    }

    private void ShowButtons()
    {
        sinceLook = 0;
        var (all, done) = (Jobs.Count, Done.Count);
        btn_jiasuall.Node.Active = all > 0;
        btn_jiasuall.Interactable = all > done;
        btn_GetAll.Node.Active = done > 0;
    }

    private void GetAll()
    {
        if (Jobs.Count == 0)
            UGUITools.Tell(NobodyText);
        else if (Done is not { Count: > 0 } done)
            UGUITools.Tell(NoneDoneText);
        else if (HasRoom())
            CompleteAll(done);
    }

    private void QuickenAll()
    {
        if (Jobs.Count == 0)
        {
            UGUITools.Tell(NobodyText);
            return;
        }

        var running = Jobs.Where(job => !IsDone(job)).ToList();
        if (running.Count == 0)
        {
            UGUITools.Tell(AllDoneText);
            return;
        }

        var price = new Goods(LibraryOf(running[0]).Acceleration[0], running.Sum(job => LibraryOf(job).Acceleration[1]));
        AskToSpeedUpAll(price, () => CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            SpeedUpKeys.All, new Dictionary<int, int> { [price.Id] = price.Count },
            () => Hurry(() => SpeedUp(true), () => [.. Cells.Where(IsRunning)])));

        static bool IsRunning(GirRecruitCell cell) => cell is { protoRecruit: not null, btn_QuickBtn.Node.Active: true };
    }

    private void Quicken(GirRecruitCell cell, ITimedJob job)
    {
        ReportSpeedUp();
        var price = LibraryOf(job).Acceleration;
        CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            SpeedUpKeys.One, new Dictionary<int, int> { [price[0]] = price[1] },
            () => Hurry(() => SpeedUp(false, job.Id), () => [cell]));
    }

    /// <summary>Until the server has answered, a second press would pay for what is already here.</summary>
    private void Hurry(Func<HttpManager.Operation> ask, Func<IReadOnlyList<GirRecruitCell>> cells)
    {
        if (hurrying is { finish: false })
            return;
        hurrying = ask();
        hurrying.successAction = _ => SendTickets(cells());
    }

    /// <summary>The tickets fly from their counter to the jobs that they have hurried.</summary>
    private void SendTickets(IReadOnlyList<GirRecruitCell> cells)
    {
        foreach (var (index, cell) in cells.Index())
        {
            AwardBulletEffect.Create(jiasuIcon, cell.Node.Get<Box>()!, lockInput: true, action: () =>
            {
                if (index == cells.Count - 1 && Node.ActiveInTree)
                    FillAgain();
            });
        }
    }

    private void BuyQueue(int price)
    {
        var (buy, poorEnd) = PlaceTexts;
        if (DataTools.GetCrystal() < price)
        {
            UGUITools.Ask(
                $"{DataTools.GetLanguageString(PoorText)}{price}{DataTools.GetLanguageString(poorEnd)}",
                () => ShopPage.OpenAt(ShopUI.SaltTab),
                refusal: InterfaceSound.Error);
            return;
        }

        UGUITools.Ask(DataTools.GetLanguageString(buy, price), () => BuyPlace().successAction = _ => RefreshDuiLie(animate: false));
    }
}
