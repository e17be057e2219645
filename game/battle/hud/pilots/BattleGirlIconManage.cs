namespace Tideward.Battles.Hud;

/// <summary>
/// One pilot on the HUD: her card, and her skill's disc by the fire pad. A tap on either casts the skill at the best target, even if
/// the hand slips a little; a drag out of it aims.
/// </summary>
public sealed class BattleGirlIconManage : Component
{
    private const int ReadySound = 304001000, HullLowSound = 307001300, DownSound = 303000500;

    /// <summary>With so much of a hull left it is in danger.</summary>
    public const float DangerRatio = 0.3f;

    /// <summary>The led pilot cries out when one blow takes more than this share of her hull, but not at each.</summary>
    private const float HardBlow = 0.15f, SecondsBetweenCries = 8;

    /// <summary>A skill that has waited so long amid enemies may have been overlooked.</summary>
    private const float OverlookedSeconds = 4;

    private const float AsideVolume = 0.5f;

    private static readonly Color TrackOn = Palette.Friend, TrackOff = Color.FromHex(0x3A4568);

    public SkillDisc skillDisc = null!;

    [Part(".")] private PilotCard card = null!;
    [Part] private Button autoSkillBtn = null!;
    [Part] private StateMachine changeWarm = null!;
    [Part] private Image track = null!;
    [Part("Image")] private Box knob = null!;

    private BattleUI hud = null!;
    private Node? pressed;

    /// <summary>Where the pointer is, once it has left the disc that it pressed.</summary>
    private Vector2? draggedTo;

    private float nextCry, readySeconds;

    /// <summary>The one aim that may be open.</summary>
    public static DragToStartSkill? dragSkillUI { get; private set; }

    public static bool IsAllEnemyInvincible => Battle.instance!.unitManager.enemys.TrueForAll(static enemy => enemy.isInvincible);

    public PlayerUnit? girl { get; private set; }

    /// <summary>The open aim is this pilot's.</summary>
    public bool IsAiming { get; private set; }

    /// <summary>A press that asks for her skill is under way.</summary>
    public bool isEventRun => pressed is not null;

    public bool isDead => girl is { isDead: true } or { HPData.HpRatio: 0 };

    /// <summary>Nothing is missing but the controls, or an end to what keeps the pilot from casting.</summary>
    public bool isSkillFull =>
        girl.IsAlive() && !isDead && girl.skillManager.ActiveSkill is { IsEnableToCast: true, IsCasting: false };

    /// <summary>The pilot is stunned or silenced.</summary>
    public bool IsHindered => girl is { skillManager.EnableToCastSkill: false };

    public bool canSkill => isSkillFull && !IsHindered && hud.CanCastSkill();

    public bool CanAim => canSkill && !Battle.IsLightChanging;

    /// <summary>The steered pilot's skill is under way. Some go on for as long as its button is held.</summary>
    public bool IsCasting => girl.IsAlive() && girl == hud.currentGirl && girl.skillManager.IsSkillCasting(0);

    public void Init(BattleUI battleUI)
    {
        hud = battleUI;
        Listen(Node);
        Listen(skillDisc.Node);
        autoSkillBtn.LockFunction = hud.IsSwitchMeant;
        autoSkillBtn.OnSwitch = _ =>
        {
            girl?.autoSkill = !girl.autoSkill;
            UpdateAutoSkillBtn();
        };
    }

    public void SetRole(PlayerUnit? pilot)
    {
        CancelAim();
        SetChangeStep(0);
        girl?.eventDispatcher.RemoveListener(UnitEvent.HP_CHANGE, HpChangeHandler);
        girl = pilot;
        Node.Active = skillDisc.Node.Active = girl is not null;
        if (girl is null)
            return;
        girl.eventDispatcher.AddListener(UnitEvent.HP_CHANGE, HpChangeHandler);
        card.Show(girl.girlCreation);
        card.SetHp(girl.HPData, reset: true);
        skillDisc.Show(girl);
        UpdateAutoSkillBtn();
    }

    /// <summary>The knob shows the pilot's own setting; the track is lit only while the team's switch is on too.</summary>
    public void UpdateAutoSkillBtn()
    {
        const float knobTravel = 7;
        if (girl is null)
            return;
        track.Color = CastsByHerself(girl) ? TrackOn : TrackOff;
        knob.At = new Vector2(girl.autoSkill ? knobTravel : -knobTravel, 0);
    }

    public void ShowAsChoice(bool choosing) => card.changeRoleLightEff.Active = choosing && !isDead;

    /// <summary>Step 1 says for a moment that the pilot cannot take the controls; any other takes that back.</summary>
    public void SetChangeStep(int step)
    {
        changeWarm.Node.Active = step == 1;
        if (step == 1)
            changeWarm.Play(ViewMotion.Show);
    }

    /// <summary>The alarm for whoever steers a pilot with little hull left, or takes her over.</summary>
    public static void WarnOfHull() => Game.Play(HullLowSound)?.StandFirm();

    public bool CheckAutoCastSkill() =>
        canSkill && girl is { aiManager.needToCastActiveSkill: false } && CastsByHerself(girl)
        && !IsAiming && !Battle.IsOutBattle && !IsAllEnemyInvincible && CastAtBestTarget();

    public bool CastAtBestTarget()
    {
        if (!canSkill || LacksTarget(girl!))
            return false;
        girl!.skipSkill1Mode = false;
        if (!girl.aiManager.AutoSelectSkillTarget())
            return false;
        girl.CastActiveSkill();
        return true;
    }

    /// <summary>Opens the aim, or moves it to another point of the screen.</summary>
    public void AimAt(Vector2 point)
    {
        if (!IsAiming && CanAim)
        {
            IsAiming = true;
            dragSkillUI = girl!.Node.Add<DragToStartSkill>();
        }

        dragSkillUI?.ChangePosition(point);
    }

    public void CastAsAimed()
    {
        // Until the battle is bright again, the controls may change hands, and with them the icons.
        var caster = girl!;
        EndAim(casts =>
        {
            if (casts)
                caster.CastActiveSkill();
            else
                caster.StopActiveSkill();
        });
    }

    /// <summary>Left open, an aim would keep the scene dark and still for good.</summary>
    public void CancelAim()
    {
        if (!IsAiming)
            return;
        (pressed, draggedTo) = (null, null);
        dragSkillUI?.Cancel();
        EndAim(null);
    }

    protected override void OnStep()
    {
        if (!girl.IsAlive())
            return;
        var ready = canSkill && hud.isBattleStart && !hud.isBattleEnd;
        if (!ready)
            CancelAim();
        else if (!girl.skillReadyFlag)
            AnnounceSkill(girl);
        else
            Remind(girl);

        // Whoever drags during a comrade's close-up sees her aim as soon as the controls are back.
        if (draggedTo is { } point && !IsAiming && CanAim)
            AimAt(point);

        ready = ready && !LacksTarget(girl);
        var power = isDead ? 0 : girl.skillManager.AcitveSkillCDRatio;
        card.IsDown = isDead;
        card.Step(power, ready, girl.warningFlag);
        ready &= !hud.GetChangeRoleState();
        skillDisc.Step(power, ready, ready && !Battle.IsAutoFight && girl.justRight.Target is not null, isDead);
    }

    protected override void OnDestroy()
    {
        if (IsAiming)
            dragSkillUI = null;
    }

    private void Listen(Node target)
    {
        var listener = EventTriggerListener.Get(target);
        listener.PointerDown = _ =>
        {
            pressed = IsCasting || hud.GetChangeRoleState() ? null : target;
            if (IsCasting)
                hud.UIButtonDownEvent(BattleButtonType.RoleSkill1);
        };
        listener.Drag = OnDrag;
        listener.PointerUp = _ => OnRelease();
    }

    private void OnDrag(PointerEvent pointer)
    {
        if (pressed is null)
            return;
        var isOutside = (IsAiming || !pointer.IsSlip) && !pressed.Get<Box>()!.Contains(pointer.Position);
        draggedTo = isOutside ? pointer.Position : null;
        if (isOutside)
            AimAt(pointer.Position);
        else if (IsAiming)
            dragSkillUI?.Cancel();
    }

    private void OnRelease()
    {
        var (asks, wasDragged) = (isEventRun, draggedTo is not null);
        (pressed, draggedTo) = (null, null);
        if (girl == hud.currentGirl)
            hud.UIButtonUpEvent(BattleButtonType.RoleSkill1);
        if (hud.GetChangeRoleState())
            ChangeRole();
        else if (IsAiming)
            CastAsAimed();
        else if (wasDragged)
            InterfaceSound.Play(InterfaceSound.Locked);
        else if (asks)
            hud.keyControl.Ask(this);
    }

    private void EndAim(Action<bool>? handler)
    {
        var aim = dragSkillUI;
        dragSkillUI = null;
        IsAiming = false;
        aim?.End(handler);
    }

    /// <summary>
    /// Her skill is meant for enemies, and between two waves nobody can be hurt. Those who fight both sides are enemies, too.
    /// </summary>
    private static bool LacksTarget(PlayerUnit pilot)
    {
        if (pilot.skillManager.ActiveSkill?.ActionSkill?.Info.AttackRangeData is not { selectUnitType: RangeData.SelectUnitType.Enemies })
            return false;
        using var foes = Battle.Finder
            .GetOpponentUnitsInRange(pilot.Position, pilot.camp, options: UnitFinderOptions.ExcludeInvincible).Lent();
        return foes.Items.Count == 0;
    }

    private static bool CastsByHerself(PlayerUnit pilot) => Battle.IsAutoFight && Battle.IsAutoSkill && pilot.autoSkill;

    private void ChangeRole()
    {
        if (girl == hud.currentGirl)
            hud.StartChangeRole();
        else if (isDead)
            SetChangeStep(1);
        else if (girl is not null)
            hud.Send(BattleUIEvent.SWITCH_ROLE, girlId: girl.GirlID);
    }

    private void AnnounceSkill(PlayerUnit pilot)
    {
        pilot.skillReadyFlag = true;
        readySeconds = 0;
        skillDisc.Flash();
        if (CastsByHerself(pilot))
            return;
        if (Game.Play(ReadySound) is { } chime && pilot != hud.currentGirl)
            chime.Volume *= AsideVolume;
        if (!hud.changeButtonManage.HasAnyoneBeenReady)
            SayReady(pilot);
        hud.changeButtonManage.HasAnyoneBeenReady = true;
    }

    private void Remind(PlayerUnit pilot)
    {
        if (readySeconds > OverlookedSeconds || Battle.IsOutBattle || IsAllEnemyInvincible)
            return;
        readySeconds += Clock.Delta;
        if (readySeconds > OverlookedSeconds && !CastsByHerself(pilot))
            SayReady(pilot);
    }

    /// <summary>Four who all say so would talk all the time.</summary>
    private void SayReady(PlayerUnit pilot)
    {
        if (pilot == hud.currentGirl || !pilot.autoSkill)
            pilot.Say(VoiceInner._ready);
    }

    private void CryOut(PlayerUnit pilot, int lifeBefore)
    {
        var blow = (float)(lifeBefore - pilot.HPData.HP) / pilot.HPData.MaxHP;
        if (blow <= HardBlow || isDead || pilot != hud.currentGirl || Clock.RealTime < nextCry)
            return;
        if (pilot.Cry(Whim.Range(0, 2) == 0 ? VoiceInner._hurt : VoiceInner._hurt2))
            nextCry = Clock.RealTime + SecondsBetweenCries;
    }

    private void HpChangeHandler(UnitEvent change)
    {
        if (IsGone || girl is null)
            return;
        card.SetHp(girl.HPData, reset: false);
        var inDanger = girl.HPData.HpRatio is > 0 and <= DangerRatio;
        if (inDanger && !girl.warningFlag)
        {
            if (girl == hud.currentGirl)
                WarnOfHull();
            girl.Say(VoiceInner._danger);
        }

        girl.warningFlag = inDanger;
        if (!change.reset)
            CryOut(girl, change.HPBefore);

        if (!isDead || card.IsDown || girl.camp != Camp.Player || Battle.IsPVPStage)
            return;
        card.IsDown = true;
        card.Shatter();
        PostProcessTweens.TimeScale("RedDieEffect", 0.2f, 0.2f, 0.2f, 0.5f, Node);
        Game.Play(DownSound);
        girl.Say(VoiceInner._dead);
    }
}
