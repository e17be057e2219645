/*
 * Handles who is steered and how the rest of the team fights. The buttons bound in BindControls
 * lead to the reload, the automatic fight and the state for choosing a pilot. That choice freezes
 * the fight through SetChangeState, and SetPlayer ends it when another pilot takes over.
 * ChangeToNextRole only sends an event and leaves currentGirl as it is. ShowReload and
 * CheckAutoSkill bring the weapon display and the automatic skills up to date.
 */
namespace Tideward.Battles.Hud;

// Who is steered and how: the controlled pilot, the automatic fight and the orders to the rest of the team.
public sealed partial class BattleUI
{
    private const int SwitchSound = 305001300;
    private const int FirstModeText = 10011192;
    private const int HelmText = 10011195;
    private const int AutoLayer = 1;
    /// <summary>
    /// The least time between two skills cast automatically.
    /// </summary>
    private const float AutoSkillPause = 0.3f;
    private const float RefollowSeconds = 0.99f;

    public PlayerUnit? currentGirl;

    [Part] public Button btn_autoAttack = null!;
    [Part] public OrderButtons orders = null!;
    [Part] public DragToGroupTarget btn_mark = null!;

    [Part] private Button changeRoleButton = null!, cancelChangeRoleButton = null!, reloadButton = null!;
    [Part] private Image reloadPercent = null!;
    [Part] private Node reload = null!;
    [Part] private StateMachine dragChangeTip = null!, helmTip = null!;
    [Part("helmTip/text")] private Label helmWords = null!;
    [Part(".")] private TouchCamera touchCamera = null!;
    [Part] private BuffIconsDisplay buffIcons = null!;

    /// <summary>When a talk gave the controls back, and where the pointer was.</summary>
    private (Moment When, Vector2 Pointer)? handedBack;

    private bool isChangeState;
    private float roleSkillCDTime;

    /// <summary>The stored order to the team, a <see cref="GroupActionMode"/>.</summary>
    public static int groupMode
    {
        get => LocalUserStorage.battleGroupMode;
        set
        {
            // Storage is written only on a change, but a running battle is told each time, so
            // assigning the stored value again still sets its mode.
            if (value != groupMode)
            {
                LocalUserStorage.battleGroupMode = value;
                LocalUserStorage.Flush();
            }

            Battle.instance?.unitManager.playerManager.mode = (GroupActionMode)value;
        }
    }

    /// <summary>
    /// Mode 0 has no name; modes from 1 on have texts in a row, so mode 3 reads FirstModeText + 2.
    /// </summary>
    public static string groupModeName => groupMode == 0 ? "" : DataTools.GetLanguageString(FirstModeText + groupMode - 1);

    public bool GetChangeRoleState() => isChangeState;

    public Button GetChangeRoleButton() => changeRoleButton;

    public Button? GetGroupButton(int index) => orders.buttons.ElementAtOrDefault(index);

    public bool GetFireButtonDown() => fireButton.GetButtonDown();

    public void SetAutoFigth(bool auto, bool reset)
    {
        mainPanel.SetBool("AutoBattle", auto);
        // Starts at the end of the motion, so the panel shows the state at once.
        if (reset)
            mainPanel.Play(auto ? "AutoBattle" : "NoAutoBattle", AutoLayer, normalizedTime: 1);
        // Reads the shared flag and not the argument, so the caller has to set Battle.IsAutoFight
        // first.
        btn_autoAttack.Node.Children[0].Active = Battle.IsAutoFight;
        // Can only hide the tip; OfferHelm shows it.
        helmTip.Node.Active &= auto;
        foreach (var icon in changeButtonManage.iconList)
            icon.UpdateAutoSkillBtn();
        var follower = battleManager.cameraManager.cameraFollower;
        if (auto)
            follower.SetCameraType();
        follower.StartFollow(RefollowSeconds);
    }

    public void InitGirls()
    {
        var pilots = battleManager.unitManager.players;
        currentGirl = pilots.FirstOrDefault();
        changeButtonManage.SetRoles(pilots);
        changeRoleButton.Interactable = pilots.Count > 1;
    }

    public void SetPlayer(PlayerUnit player, bool isChange)
    {
        // For the pilot already steered only the displays below are pointed at her again.
        if (player != currentGirl)
        {
            if (isChange)
            {
                Game.Play(SwitchSound);
                player.Say(VoiceInner._switch);
                if (player.warningFlag)
                    BattleGirlIconManage.WarnOfHull();
            }

            // Needs the old pilot too, so it comes before currentGirl is overwritten.
            changeButtonManage.Change(player, currentGirl);
            currentGirl = player;
            if (isChangeState)
                SetChangeState(false);
        }

        ShapeThroughBoss.Follow(player);
        buffIcons.SetTarget(player);
        fireButton.SetPilot(player);
    }

    /// <summary>Enters or leaves the state in which time stands still and a pilot's icon hands her the controls.</summary>
    public void StartChangeRole(Button? button = null)
    {
        // Leaving needs only a visible panel; entering also needs a running level, idle pilot
        // buttons and no change of light.
        if (GetMainPanelVisible() && (isChangeState || (CanChangeRole && !Battle.IsLightChanging)))
            SetChangeState(!isChangeState);
    }

    /// <summary>Hands the controls to the next living pilot of the team, without stopping time.</summary>
    public void ChangeToNextRole()
    {
        var team = battleManager.unitManager.players;
        // Goes on from the current pilot and wraps around: with B steered in A, B, C the order is
        // C, A, B. A pilot not on the team has index -1, so the search starts at the first. If all
        // are dead there is nobody to send.
        var next = team.Skip(team.IndexOf(currentGirl!) + 1).Concat(team).FirstOrDefault(pilot => !pilot.isDead);
        if (next is not null && GetMainPanelVisible() && (isChangeState || CanChangeRole))
            Send(BattleUIEvent.SWITCH_ROLE, girlId: next.GirlID);
    }

    /// <summary>Says why her keys do nothing, and which one takes over.</summary>
    public void OfferHelm()
    {
        const string key = "Q";
        dragChangeTip.Node.Active = false;
        helmTip.Node.Active = true;
        helmWords.Text = DataTools.GetLanguageString(HelmText, Input.IsOnGamepad ? GamepadControl.NameOf(key) : key);
        helmTip.Play(ViewMotion.Show);
    }

    public void Reload()
    {
        // The automatic fight leaves no reloading by hand.
        if (reloadButton.Interactable && !Battle.IsAutoFight)
            currentGirl?.shootFSM?.PlayReloadMovie();
    }

    private bool CanChangeRole =>
        battleManager.levelController.IsLevelRunningAndNoTimePaused && !changeButtonManage.GetButtonRunState();

    /// <summary>
    /// Who clicks through a talk clicks once too often, on what has come back under the pointer. Who goes there on purpose, or strikes
    /// the key, need not wait.
    /// </summary>
    private bool IsClickLeftOver => Input.PointerWentUp && handedBack is { When.RealSecondsAgo: <= SkillGraceSeconds, Pointer: var place }
        && Vector2.Distance(Input.Pointer, place) <= Pointer.Slack;

    /// <summary>Whether a click on one of the skills' switches is meant for it, and not for a close-up or a talk.</summary>
    internal bool IsSwitchMeant() => GetMainPanelVisible() && !IsClickLeftOver;

    private void BindControls()
    {
        fireButton.Init(this);
        joyStickCtrl.TakesInput = IsUIControle;
        changeButtonManage.Init(this);
        // Both buttons share one handler, as it toggles: the first enters the choice and the
        // second leaves it.
        changeRoleButton.OnSwitch = cancelChangeRoleButton.OnClick = StartChangeRole;
        reloadButton.OnClick = _ => Reload();
        btn_autoAttack.LockFunction = () => !IsClickLeftOver;
        btn_autoAttack.OnSwitch = _ => ToggleAutoFight();
        orders.Changed += () => dragChangeTip.Node.Active = false;

        if (!DataTools.CheckButtonOpen(ButtonOpenType.AutoBattle))
        {
            // The flag falls with the button, which could no longer switch the automatic fight
            // off.
            Battle.IsAutoFight = false;
            btn_autoAttack.Interactable = false;
        }
    }

    /// <summary>False when nothing held the fight for a choice.</summary>
    private bool CallOffChoice()
    {
        // Calls off one thing at a time: the choice of a pilot, else a skill's aim, else the mark.
        // The later ones are not tried once one succeeds.
        if (!isChangeState)
            return changeButtonManage.CancelAim() || btn_mark.CallOff();
        SetChangeState(false);
        return true;
    }

    private void SetChangeState(bool on)
    {
        isChangeState = cancelChangeRoleButton.Node.Active = on;
        Battle.SetDarkMode(currentGirl, on, RangeData.SelectUnitType.AlliesAndSelf, null, !on);
        changeButtonManage.SetChangeRoleState(on);
        // Leaving the choice gives stick and fire button back only if the interface has control at
        // all.
        joyStickCtrl.Enabled = fireButton.Enabled = !on && isUIControle;
    }

    private void ToggleAutoFight()
    {
        UIButtonDownEvent(BattleButtonType.AutoAttack);
        // Set before SetAutoFigth, which reads the flag for the button's look.
        var auto = Battle.IsAutoFight = !Battle.IsAutoFight;
        battleManager.unitManager.SetAutoFight(auto);
        SetAutoFigth(auto, reset: false);
        orders.HideTip();
        // The hint about dragging is for a pointer; on a gamepad OfferHelm names the button
        // instead.
        dragChangeTip.Node.Active = auto && !Input.IsOnGamepad;
        if (!auto)
            touchCamera.TouchCamReset();
        else if (Input.IsOnGamepad)
            OfferHelm();
        else
            dragChangeTip.Play(ViewMotion.Show);
    }

    private void ShowReload()
    {
        if (!currentGirl.IsAlive() || currentGirl.shootFSM is not { } weapon)
            return;
        var reloading = currentGirl.IsReload();
        var remaining = currentGirl.GetReloadingRatio();
        reload.Active = reloadPercent.Node.Active = reloading;
        // The ratio is what is still to come, so 0.25 left fills the ring to 0.75.
        reloadPercent.FillAmount = 1 - remaining;
        fireButton.canvasGroup.Alpha = reloading ? 0.5f : 1;
        // Only a weapon that changes magazines can be reloaded by hand, and only when it is
        // neither full nor already reloading: 30 of 30 keeps the button off.
        reloadButton.Interactable =
            remaining <= 0 && weapon.reloadType == ReloadType.ChangeMagazine && weapon.BulletNumber < weapon.MaxBulletNumber;
    }

    private void CheckAutoSkill()
    {
        // Counts down in game time, and the frame that reaches zero does not cast yet. If no skill
        // could be cast, no pause is set and the next frame tries again.
        if (roleSkillCDTime > 0)
            roleSkillCDTime -= Clock.Delta;
        else if (Clock.Scale > 0 && changeButtonManage.CastOneAutomatically())
            roleSkillCDTime = AutoSkillPause;
    }
}
