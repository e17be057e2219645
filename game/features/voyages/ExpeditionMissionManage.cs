namespace Tideward.Features.Voyages;

/// <summary>
/// The console of the home page: who is out and for how long. While the page is shown, it welcomes each crew that is back, one
/// after another.
/// </summary>
public sealed class ExpeditionMissionManage : Component
{
    private const int Nobody = -1;

    /// <summary>Whoever only passes through is not held up.</summary>
    private const float FirstCheckSeconds = 5, CheckSeconds = 1;

    [Part] public Button btn_consoleExit = null!, btn_board = null!;
    [Part] private Node messages = null!;

    /// <summary>Crews that the server has not let in. She reads the reason once, and not again before she comes home anew.</summary>
    private readonly HashSet<int> refused = [];

    private float untilCheck;

    private ExpeditionMessage[] Boats => messages.GetAllBelow<ExpeditionMessage>(includeInactive: true);

    /// <summary>The mecha's voyage by its row; -1 for none.</summary>
    public static int GetMissoinIDbyWidgetGroup(string widgetGroupID) => DataCenter.Data.protoExpeditionMission.Values
        .FirstOrDefault(
            post => post.MissionStatus == ExpeditionMissionStatus.Accepted && post.WidgetGroups.ContainsKey(widgetGroupID))
        ?.MissionId ?? Nobody;

    public void RefreshExpedtionMessage()
    {
        var running = Crews.UnderWay.ToList();
        foreach (var (index, boat) in Boats.Index())
        {
            var unlocks = index < DataTools.GetExpeditionQueue() ? null
                : DatasManager.Gets<AreaData>().FirstOrDefault(area => area.ExpeditionQueue > index);
            boat.Refresh(running.ElementAtOrDefault(index), unlocks);
        }
    }

    /// <summary>Call it every frame while the home page is free. Nobody is welcomed into a word or a click.</summary>
    public void TakeIn()
    {
        untilCheck -= Clock.RealDelta;
        if (untilCheck > 0 || Input.PointerHeld || TextField.IsTyping || OLUIPage.waitLoadPageNames.Count > 0
            || OLUIRoot.Create().popupRoot.Children.Any(popup => popup.Active))
            return;
        untilCheck = CheckSeconds;
        RefreshExpedtionMessage();
        if (UICommonData.expeditionMmissionID == Nobody && Crews.Paid.TryDequeue(out var paid))
            UICommonData.expeditionMmissionID = paid;
        if (UICommonData.expeditionMmissionID is not Nobody and var pending)
        {
            // Read from the model, since a battle may have closed the page before the answer came.
            var post = DataCenter.Data.protoExpeditionMission.GetValueOrDefault(pending);
            if (post?.MissionStatus != ExpeditionMissionStatus.Accepted)
                OLUIPage.ShowPage<ExpeditionAlertPage>(pending);
            return;
        }

        if (Crews.Back.FirstOrDefault(post => !refused.Contains(post.Id)) is not { } back)
            return;

        UICommonData.expeditionMmissionID = back.Id;
        var request = ServerManager.CompleteExpeditionMission(back.Id, ExpeditionMissionGetTypes.Normal);
        request.successAction = _ => untilCheck = 0;
        request.failAction = _ =>
        {
            refused.Add(back.Id);
            UICommonData.expeditionMmissionID = Nobody;
        };
    }

    protected override void OnCreate()
    {
        btn_board.OnClick = _ =>
        {
            new FunnelStep("130_Tutorial_Select_Entrust", Guide: 24, Step: 3).Report();
            OLUIPage.ShowPage<ExpeditionPage>();
        };
        foreach (var boat in Boats)
            boat.Called += btn_board.Press;
    }

    /// <summary>Home has come back into view.</summary>
    public void Arrive()
    {
        untilCheck = FirstCheckSeconds;
        refused.Clear();
    }

    protected override void OnEnable() => RefreshExpedtionMessage();
}

/// <summary>One boat of the console: on its way, free, or not yet available.</summary>
public sealed class ExpeditionMessage : Component
{
    private const int LockedText = 10010641, FreeText = 10010642, AskingText = 10050345;
    private const float LineRise = 12;
    private const float NearlyBack = 0.9f;
    private const float WheelRate = 1.2f, WheelSwing = 14;
    private static readonly Color Gold = new(1, 0.76f, 0.27f), Glass = new(0.48f, 0.83f, 0.76f);

    [Part] private Node running = null!, waiting = null!, _lock = null!, wheel = null!;
    [Part] private IconSwitcher missionType = null!;
    [Part] private Label typeName = null!, missionTitle = null!, missionTime = null!, smallDesc = null!, desc = null!;
    [Part] private Label detail = null!;
    [Part("waiting/Sheet")] private Button sheet = null!;
    [Part("running/Sheet")] private Button card = null!;
    [Part] private Image side = null!;
    [Part] private Meter progress = null!;
    [Part] private Box boat = null!, way = null!;

    private ProtoExpeditionMission? post;

    /// <summary>A boat has been pressed that the player has.</summary>
    public event Action? Called;

    /// <param name="unlocks">The area that brings the boat, for one that is still to come.</param>
    public void Refresh(ProtoExpeditionMission? mission, AreaData? unlocks)
    {
        var isLocked = unlocks is not null;
        post = mission;
        running.Active = post is not null;
        waiting.Active = post is null;
        _lock.Active = isLocked;
        wheel.Active = !isLocked;
        desc.Text = DataTools.GetLanguageString(isLocked ? LockedText : FreeText, unlocks?.Name);
        desc.Box.At = desc.Box.At with { Y = isLocked ? 0 : LineRise };
        detail.Text = isLocked ? "" : DataTools.GetLanguageString(AskingText, Crews.Waiting);
        sheet.Interactable = !isLocked;
        if (post is null || DatasManager.TryGet1<ExpeditionMissionData>(post.MissionId) is not { } row)
            return;
        missionType.SelectIndex = Math.Clamp(row.MCVType - 1, 0, missionType.sprites.Length - 1);
        typeName.Text = DataTools.GetExpeditionMCVTypeName(row.MCVType);
        missionTitle.Text = row.MissionName;
        var answer = PostTexts.Conversation(row.StartMissionReviews).LastOrDefault(said => !said.IsHers).Words;
        smallDesc.Text = $"{Crews.NameOf(row.MissionSender)}：{answer}";
    }

    protected override void OnCreate() => sheet.OnClick = card.OnClick = _ => Called?.Invoke();

    protected override void OnStep()
    {
        if (post is null)
        {
            wheel.LocalAngles = Vector3.UnitZ * MathF.Sin(Clock.RealTimeWithin(MathF.Tau / WheelRate) * WheelRate) * WheelSwing;
            return;
        }

        var left = Math.Max(0, (DataTools.FromUnixTimestamp(post.EndTime) - DataCenter.Data.ServerTime).TotalSeconds);
        var share = Math.Max(0, 1 - (float)(left * 1000 / Math.Max(1, post.EndTime - post.StartTime)));
        missionTime.Text = DataTools.GetExpeditionTime((long)left, 1);
        progress.Value = share;
        side.Color = share > NearlyBack ? Gold : Glass;
        boat.At = boat.At with { X = way.Rect.Size.X * share };
    }
}
