using Tideward.Features.Chapters;

namespace Tideward.Features.SpringFestival;

/// <summary>
/// The tower at night. It glides from floor to floor as the player swipes, and under the eaves of the one in view hang its stages.
/// </summary>
public sealed class SpringFestivalScene : Component, IWheelHandler
{
    private const float StoreyHeight = 580;

    /// <summary>Where the fan of stages is fastened, from the middle of the screen.</summary>
    private const float FanHeight = -56;

    private const float GlideSeconds = 1.5f, FadeSeconds = 1;
    private const float FocusSeconds = 0.5f, FocusZoom = 1.5f, FocusHeight = 70;
    private const int ClimbSound = 100250000;

    /// <summary>How far the tower makes room for the description of a stage.</summary>
    private const float SelectShift = -170;

    /// <summary>The town sinks a little with each floor, and the clouds grow thinner up to this.</summary>
    private const float TownSinks = 26, CloudsAtTop = 0.5f;

    [Part(".")] private DragScroll gestures = null!;
    [Part] private Box Stage = null!, tower = null!, town = null!, iconParent = null!;
    [Part] private Node storeys = null!, tabs = null!, iconGameObject = null!;
    [Part] private Group clouds = null!, canvasGroup = null!;
    [Part] private Button normalButton = null!, extraButton = null!;
    [Part] private TowerClock clock = null!;
    [Part] private Couplet blank = null!;
    [Part] private TowerLadder ladder = null!;

    private Dictionary<int, SpringFestivalTowerData> springFestivalTowerDatas = [];
    private SpringFestivalUI springFestivalUI = null!;
    private int tier, maxTier;
    private float currentTier;

    /// <summary>The floor in view, counted from 0.</summary>
    public int Tier
    {
        get => tier;
        set
        {
            tier = value;
            RefreshUIByTier();
            Tweens.StopAll(this);
            Tween.To(currentTier, tier, GlideSeconds, SetSceneByCurrentTier).Eased(Ease.OutSine).On(this).InRealTime();
        }
    }

    /// <summary>The tower has not come to that floor yet.</summary>
    public bool IsClimbing => currentTier != tier;

    /// <summary>The floor's extra stages are in view.</summary>
    public bool IsExtra { get; private set; }

    private SpringFestivalTowerData Floor => springFestivalTowerDatas[tier];

    /// <summary>Shows the highest floor that the player has reached, without a glide.</summary>
    public void Initialize(ActivityType activityType, SpringFestivalUI page)
    {
        springFestivalUI = page;
        springFestivalTowerDatas = FestivalTower.Floors.Where(floor => floor.ActivityType == activityType)
            .ToDictionary(floor => floor.Tier - 1);
        maxTier = springFestivalTowerDatas.Keys.Max();
        var progress = DataCenter.Data.protoTowerStage!;
        foreach (var (index, floor) in springFestivalTowerDatas)
            storeys.Children[index].Get<SpringFestivalStorey>()!.Show(floor, isAhead: floor.Tier >= progress.CurTowerLayer);

        blank.Show(progress.IsFinalBossClear);
        currentTier = progress.CurTowerLayer - 1;
        Tier = progress.CurTowerLayer - 1;
    }

    /// <summary>
    /// Stands at the floor and the stage at which the player has left. The stage may have given way to another.
    /// </summary>
    public void ShowAgain(int floor, bool extra, int chosen)
    {
        if (floor != tier)
        {
            SetSceneByCurrentTier(floor);
            Tier = floor;
        }

        SwitchTab(extra);
        if (TowerStage.On(Floor, extra).Find(stage => stage.Stage.ID == chosen) is { } stage)
            springFestivalUI.Click(stage, iconParent.Node.Find($"stage{chosen}")!.Get<SpringFestivalStageIcon>()!);
    }

    /// <summary>The floor in view, counted from 1 as on its ribbon.</summary>
    public int GetTier() => tier + 1;

    /// <summary>A drag upwards shows what is below.</summary>
    public void UpDown(bool dragUp) => ClimbTo(tier + (dragUp ? -1 : 1));

    public void DownUp(bool dragUp) => ClimbTo(tier + (dragUp ? 1 : -1));

    public void OnWheel(PointerEvent pointer)
    {
        if (pointer.Notches != 0)
            DownUp(pointer.Notches > 0);
    }

    public void ClickEmpty()
    {
        if (springFestivalUI.inStage)
            springFestivalUI.CloseStage();
    }

    /// <summary>Makes room for the description of the stage that was chosen.</summary>
    public void SetSelect(bool select) => Glide(new(select ? SelectShift : 0, 0), 1);

    /// <summary>Brings a stage into the middle of what the readiness page leaves free.</summary>
    public void CameraLocater(bool focus, SpringFestivalStageIcon icon)
    {
        ActiveStageInfomation(!focus);
        if (!focus)
        {
            SetSelect(true);
            return;
        }

        // Where the icon is when nothing has moved, from the middle of the stage. That page's panels cover what is below.
        var icons = tower.At + iconParent.At + icon.Node.Get<Box>()!.At;
        var free = (ReadinessPage.leftRatio - 0.5f) * Stage.Width;
        Glide(new Vector2(free, FocusHeight) - (icons * FocusZoom), FocusZoom);
    }

    public void ActiveStageInfomation(bool active)
    {
        springFestivalUI.stageInfoBox.Node.Active = springFestivalUI.stagePoint.Node.Active = active;
    }

    /// <summary>Draws the floor in view as the records have it now.</summary>
    public void RefreshUIByTier()
    {
        ladder.Show(tier, maxTier, DataCenter.Data.protoTowerStage!.CurTowerLayer - 1);
        tabs.Active = Floor.ExtraStageIds.Length > 0 && !Floor.IsTop();
        IsExtra = false;
        iconParent.At = new Vector2(0, FanHeight + (tier * StoreyHeight));
        RefreshIcons();
        canvasGroup.Alpha = 0;
        canvasGroup.FadeTo(1, FadeSeconds).InRealTime();
    }

    protected override void OnCreate()
    {
        gestures.action_y = UpDown;
        gestures.clickAction = ClickEmpty;
        ladder.chosen = ClimbTo;
        normalButton.OnClick = _ => SwitchTab(extra: false);
        extraButton.OnClick = _ => SwitchTab(extra: true);
    }

    private void SwitchTab(bool extra)
    {
        if (extra == IsExtra)
            return;
        IsExtra = extra;
        ActiveStageInfomation(false);
        RefreshIcons();
    }

    private void ClimbTo(int wanted)
    {
        wanted = Math.Clamp(wanted, 0, maxTier);
        if (springFestivalUI.inStage || springFestivalUI.stateStack.Count > 0 || wanted == tier)
            return;
        Game.Play(ClimbSound);
        Tier = wanted;
    }

    /// <summary>The bosses' properties of today have come.</summary>
    public void ShowProperties()
    {
        if (TowerStage.On(Floor, IsExtra).Exists(stage => !stage.KnowsProperties))
            Log.Error("BossProperty Empty");
        RefreshIcons();
    }

    public void RefreshIcons()
    {
        normalButton.Node.Find("on")!.Active = !IsExtra;
        extraButton.Node.Find("on")!.Active = IsExtra;
        var stages = TowerStage.On(Floor, IsExtra);
        var inFan = stages.Count(stage => !stage.IsFinal);
        var progress = DataCenter.Data.protoTowerStage!;
        var next = stages.FindIndex(stage =>
            progress.IsOpen(stage.Floor, stage.Stage.ID) && !progress.IsWon(stage.Floor, stage.Stage.ID));
        while (iconParent.Node.Children.Count < stages.Count)
            UGUITools.CloneUIGameObject(iconGameObject, iconParent.Node);
        foreach (var (index, icon) in iconParent.Node.Children.Index())
        {
            icon.Active = index < stages.Count;
            if (icon.Active)
            {
                icon.Name = $"stage{stages[index].Stage.ID}";
                icon.Get<SpringFestivalStageIcon>()!
                    .Refresh(stages[index], index, inFan, index == next, chosen => springFestivalUI.Click(stages[index], chosen));
            }
        }
    }

    /// <summary>Puts everything where it is at that height, which may lie between two floors.</summary>
    private void SetSceneByCurrentTier(float height)
    {
        currentTier = height;
        tower.At = new Vector2(0, -height * StoreyHeight);
        town.At = new Vector2(0, -height * TownSinks);
        clouds.Alpha = maxTier == 0 ? 1 : CloudsAtTop + ((1 - CloudsAtTop) * (maxTier - height) / maxTier);
        foreach (var (index, storey) in storeys.Children.Index())
            storey.Active = index <= maxTier && MathF.Abs(index - height) < 1.5f;
        clock.Show(height + 1, maxTier + 1, DataCenter.Data.protoTowerStage!.IsFinalBossClear);
    }

    private void Glide(Vector2 offset, float zoom)
    {
        Tweens.StopAll(Stage);
        var (from, fromZoom) = (Stage.At, Stage.Node.LocalScale.X);
        Tween.Over(FocusSeconds, share =>
        {
            Stage.At = Vector2.Lerp(from, offset, share);
            Stage.Node.LocalScale = new Vector3(float.Lerp(fromZoom, zoom, share));
        }).Eased(Ease.InOutQuad).On(Stage).InRealTime();
    }
}
