/*
 * Sets up one pilot and carries her through a battle: entrance, change of control, death and
 * return. The two manager-adding overrides must have run before OnUnitStart, which fills those
 * managers from girlCreation and her equipment. Setting IsAutobot passes her between the AI and
 * PlayerInput, and OnStep finishes a skill cast that was under way at the handover. Death and
 * revival are written to girlCreation.isDead, which PlayerManager reads to tell a pilot who may
 * still rise from one who is lost.
 */
namespace Tideward.Battles.Units;

/// <summary>A pilot in her mecha, steered by the player or by her AI.</summary>
public partial class PlayerUnit : BaseUnit
{
    /// <summary>
    /// DisableAI and RemoveDisable must be given the same key, or the AI would stay off after the
    /// player lets go of the pilot.
    /// </summary>
    private const string ManualKey = "autobot";
    private const float ShadowScalePerGirth = 1.16f;
    private const float ScoreWeight = 3;
    private const float ArmorRecoverySeconds = 3, ArmorBrokenSeconds = 5;
    private const float RushSpeed = 20;
    private const float HiddenBeforeDrop = 0.5f;
    private const int ComebackSound = 304000400;
    private const float LyingSeconds = 2, FadeSeconds = 0.22f;

    private static readonly Color Fallen = new(0.5f, 0.5f, 0.5f);

    public UnitPlaceType placeType;

    /// <summary>The AI tree that the pilot fights by; her weapon chooses it.</summary>
    public string aiType = "";

    /// <summary>
    /// Independent of IsAutobot: in an automatic fight the leader has both set, and PlayerInput
    /// works her weapons only while this is true and IsAutobot is false.
    /// </summary>
    public bool IsPlayerControlled;

    /// <summary>Another group follows the pilot's, so her wreck must clear the field.</summary>
    public bool DestroyOnDead;

    public PlayerEquipManager playerEquipManager { get; private set; } = null!;
    public ArmorEnduranceManagerPlayer armorEnduranceManagerPlayer { get; private set; } = null!;
    /// <summary>
    /// Null when she has no attacking equipment; GetReloadingRatio then yields 0.
    /// </summary>
    public BaseShootFSM? shootFSM => equipManager.AttackFSMs is [var first, ..] ? first : null;
    public BaseMoveFSM moveFSM => equipManager.MoveFSM!;
    public Stance stance => field ??= new Stance(this);
    public JustRight justRight { get; private set; } = null!;
    public int GirlID => girlCreation.girlID;
    public int UniqueIndex => girlCreation.UniqueIndex;

    public bool IsAutobot
    {
        get;
        set
        {
            field = value;
            if (value)
            {
                // PlayerInput.DoSetSpeed ignores a pilot on autobot, even when the stick is let
                // go, so the last stick speed has to be cleared here or it would linger.
                moveFSM.speed = Vector2.Zero;
                moveFSM.StopMove();
                if (aiManager.currentAIName != aiType)
                    aiManager.SetAIBehavior(aiType);
                aiManager.RemoveDisable(ManualKey);
            }
            else
            {
                aiManager.ClearTarget();
                aiManager.DisableAI(ManualKey, paused: false);
                // Hides the skill area only. needToCastActiveSkill stays set, so OnStep keeps
                // trying CastWhereTakenOver until the pilot is in control and the level runs.
                StopMoveToTarget();
            }

            stance.Take();
        }
    }

    /// <summary>A pilot of the player's has none but what her bonuses give.</summary>
    protected virtual float ArmorEndurance => 0;

    public float GetReloadingRatio() => shootFSM?.reloadManager.reloadingRatio ?? 0;

    public override float GetScore(int type) => base.GetScore(type) * ScoreWeight;

    public override void OnUnitStart()
    {
        ID = GirlID;
        propertys.unitType = UnitType.Player;
        propertys.spyData = null;
        faceDirectionManager.SetFaceDirection(FaceDirectionType.Right, false);
        propertys.SetBattlePropertys(new PlayerPropertys(girlCreation.protoGirl, [.. girlCreation.protoWidgets.Values]));
        ResetHpData(1, 1);
        equipManager.Visible = true;
        armorEnduranceManagerPlayer.Init(
            ArmorEndurance, ArmorRecoverySeconds, ArmorBrokenSeconds, showArmorBar: Battle.IsPVPStage);
        equipManager.AddSkills();
        equipManager.RefreshBulletNumber();
        justRight = new JustRight(this);
        TakeOnPieces();
        eventDispatcher.AddListener(UnitEvent.HP_CHANGE, _ => stance.Take());
        marks.CreateBottomCircle(EffectManager.Instance.Node, ShadowScalePerGirth);
        marks.CreateSkillArea();
    }

    public override void Show()
    {
        base.Show();
        // Sends the present values once, so that listeners need not wait for the next change to
        // show them.
        Raise(UnitEvent.POWER_CHANGE, powerManager.power);
        Raise(UnitEvent.RAGE_CHANGE, rageManager.rage);
    }

    /// <summary>The entrance of a group that follows a fallen one.</summary>
    public void PlayStartMovie(Vector3 offset) => Enter(Position, Position + offset);

    /// <summary>The pilot drops onto her place from the sky; a mecha that cannot do that runs there.</summary>
    public void Enter(Vector3 from, Vector3 to)
    {
        if (!equipManager.HasAnimationInEnyEquip(UnitAnimation.MOVIE_START))
        {
            moveManager.Position = from;
            Hurry(to);
            return;
        }

        // She stands at her goal from the start, so the starting point matters only to a mecha
        // that runs. The animation follows after the 0.5 seconds out of sight.
        moveManager.Position = to;
        // Otherwise the pilot's bar would lie on the empty ground before she lands.
        hpBar?.Visible = false;
        Run(equipManager.InVisibleForWhile(HiddenBeforeDrop, () =>
        {
            equipManager.PlayAnimation(UnitAnimation.MOVIE_START, loop: false);
            equipManager.AddAnimation(UnitAnimation.IDLE, loop: true);
            equipManager.VaildAnimation();
        }));
    }

    /// <summary>Runs there whatever holds the pilot, and keeps that pace until <see cref="RemoveStartMovie"/>.</summary>
    public void Hurry(Vector3 place)
    {
        moveFSM.disableAnimationSpeed = true;
        moveManager.SetTempSpeed(this, RushSpeed);
        moveManager.MoveTo(place, ignoreCondition: true);
    }

    public void RemoveStartMovie()
    {
        // Ends either kind of entrance, so the caller need not know which one was played. The
        // temporary speed is filed under this unit and must be removed with the same key.
        hpBar?.Visible = true;
        moveFSM.disableAnimationSpeed = false;
        moveManager.RemoveTempSpeed(this);
    }

    protected override void AddSpicalManager()
    {
        DefaultCamp = Camp.Player;
        skillManager.Init(this, new GirlSkillCreator(skillManager));
        // AddEquipManager lets a subclass supply its own kind; the result is also registered as
        // the plain EquipManager.
        playerEquipManager = AddEquipManager();
        equipManager = Entity.AddComponent<EquipManager>(playerEquipManager);
    }

    protected virtual PlayerEquipManager AddEquipManager() => Node.Add<PlayerEquipManager>();

    protected override void AddBattleSpicalManager()
    {
        // One object under two names: what OnUnitStart sets up through the player-typed property
        // is what armorEnduranceManager refers to.
        armorEnduranceManager = armorEnduranceManagerPlayer = Entity.AddComponent<ArmorEnduranceManagerPlayer>();
        hurtManager.SetHurtStateManager(Node.Add<PlayerHurtState>());
    }

    protected override void OnStep()
    {
        base.OnStep();
        if (!IsAutobot && aiManager.needToCastActiveSkill)
            CastWhereTakenOver();
        marks.bottomSign?.SetReloadEffect(!isDead && IsReload(), GetReloadingRatio());
    }

    protected override void OnDieComple(bool isExplode)
    {
        // Once the whole squad is down, PlayerManager.IsDecided waits for this mark on each pilot
        // before the next group comes or the level fails.
        girlCreation.isDead = true;
        Tint(Fallen);
        if (DestroyOnDead)
            Run(ClearTheField());
    }

    protected override void OnRevive()
    {
        girlCreation.isDead = false;
        Tint(Color.White);
        stance.Take();
        Game.CreateDisplayEffect(new() { path = BattleCommonResources.Comeback, position = Position, unit = this });
        SkillSound.Play(ComebackSound, this);
    }

    private void TakeOnPieces()
    {
        var own = propertys.battleProperty;
        var legs = equipManager.GetEquipByType(EquipPartType.Leg)!.equipInfo;
        // Legs are required, while a missing body piece borrows the legs' values.
        var body = equipManager.GetEquipByType(EquipPartType.Body)?.equipInfo ?? legs;
        if (legs.UseSpineArea)
            mainSubCollider.SpineArea = true;
        moveManager.SetDefaultSpeed(moveFSM.WalkSpeed);
        if (moveFSM.RunAlpha < 1)
            LearnToFade();
        hurtManager.SetHurtProtectData(legs.HurtProtectData);
        own.HitBackResist = legs.HitBackResist;
        // Body and weapon add up: 10 and 5 give 15, and without a weapon the body's 10 stands
        // alone.
        own.BulletResistance = body.BulletResistance + (equipManager.weapon?.equipInfo.BulletResistance ?? 0);
    }

    private IEnumerator<Wait> ClearTheField()
    {
        equipManager.LockAnimation = initReady = false;
        BattleTime.SetTimescale(1);
        // She leaves the unit manager at once, while her wreck stays in view for 2 seconds and
        // then fades for 0.22.
        Battle.instance.unitManager.RemoveUnit(this, removeFromAllUnit: true);
        yield return Wait.Seconds(LyingSeconds);
        // The circle was created with the effect manager's node, not her own, so it is removed
        // separately from Node.Destroy.
        marks.RemoveBottomCircle();
        // Each step tints with white, which replaces the grey of the fallen; the node is destroyed
        // only when the fade is complete.
        Tween.To(1, 0, FadeSeconds, alpha => Tint(Color.White.WithAlpha(alpha))).On(this).OnComplete(Node.Destroy);
    }

    private void Tint(Color color)
    {
        foreach (var movie in equipManager.movies)
            movie.SetColor(color);
    }
}
