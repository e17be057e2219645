namespace Tideward.Battles.Hud;

/// <summary>Stops the battle and offers to go on, to change the settings or to retreat.</summary>
public sealed class BattleGameStopPage : OLUIPage<BattleGameStopUI>
{
    private BattlePause? pause;

    public BattleGameStopPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/BattleGameStopPage";
        destoryOnDisable = true;
    }

    public override void Awake(Node view)
    {
        base.Awake(view);
        ui.btn_set.OnClick = _ => FloorAbove.Instance.ShowSettings();
        ui.btn_back.Interactable = Battle.instance?.sortie.Stage.ID != GameTools.firstStageIndex;
        ui.btn_back.OnClick = _ => BattleUI.AskToLeave(Retreat);
        ui.btn_continue.OnClick = ui.btn_restart.OnClick = _ => GameContinue();
    }

    public override void Active()
    {
        base.Active();
        pause ??= new BattlePause();
    }

    public override void StepBack() => GameContinue();

    public override void StepOn() => GameContinue();

    /// <summary>The key that stops the battle also goes on with it.</summary>
    public override void Update()
    {
        if (Input.WentDown(Key.P) && AnswersKeys && GetLastPage() == this)
            AnswerBack();
    }

    public override void Destory()
    {
        pause?.End();
        base.Destory();
    }

    /// <summary>The battle's music plays on.</summary>
    public override void PlayBGM() { }

    private void GameContinue()
    {
        pause?.End();
        ClosePage(this);
    }

    private void Retreat()
    {
        GameContinue();
        Battle.instance?.battleUI.GiveUp(isFallBack: true);
    }
}

/// <summary>The buttons of the pause page.</summary>
public sealed class BattleGameStopUI : BaseUI
{
    [Part] internal Button btn_set = null!, btn_back = null!, btn_continue = null!, btn_restart = null!;
}
