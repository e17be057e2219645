namespace Tideward.Battles.Weapons;

/// <summary>The equipment of a mecha that stands on a page. It has no unit, so it neither shoots nor casts.</summary>
public sealed class UIPlayEquipManage : EquipManager
{
    private const float CrouchSeconds = 0.16f, LeapSeconds = 0.42f;
    private const float CrouchDepth = 0.16f;

    private readonly AddModelEffect light = new();

    /// <summary>The pilot sits in her mecha, and has not stepped out.</summary>
    public bool Jump { get; private set; } = true;

    public EquipChanger changer => Node.GetOrAdd<EquipChanger>();

    /// <summary>1 is full light, 0 is dark.</summary>
    public float Brightness
    {
        get => light.color.R;
        set => light.color = new Color(value, value, value);
    }

    private PliotOffester Outside => Node.GetOrAdd<PliotOffester>();

    /// <summary>Shows the player's pilot in what she wears now. An empty slot shows the bare frame.</summary>
    public void Change(ProtoGirl g)
    {
        if (DatasManager.Get<GirlData>(g.Id) is not { } row || DataTools.GetGirlSkinDataByGrilId(g.Id) is not { } skin)
            return;

        Show(new GirlCreation
        {
            girlID = g.Id,
            protoGirl = g,
            girlData = row,
            girlSkinData = skin,
            protoWidgets = WidgetGroupTools.GetWidgetDictionary(g) ?? [],
            isActived = WidgetGroupTools.GetWidgetGroup(g)?.IsActivated == true,
        });
    }

    public void Show(GirlCreation creation)
    {
        changer.InitEquipsByPlayerData(creation);

        // The frame of a hand is a spare harpoon, which nobody has picked up here.
        if (!changer.isAllInOne() && creation.protoWidgets.GetValueOrDefault(WidgetType.Weapon) is not { WidgetConfigId: not 0 })
            changer.DestroyEquip(EquipPartType.Arm);
        Outside.Picture = creation.girlSkinData.MapHeadIcon is [_, ..] name ? Game.Load<Sprite>(name) : null;
        if (!Jump)
            StepOut();
        eventDispatcher.DispatchEvent(UnitEvent.INITED_EQUIP, Node);
    }

    /// <summary>The pilot waits in front of the mecha, which powers down. A suit of one figure cannot be left.</summary>
    public void StepOut()
    {
        Jump = changer.isAllInOne() || pilot is null;
        if (Jump)
            return;
        ShowSeated(false);
        Outside.Scale = 1;
        PlayAnimation("jikuidle", loop: true);
    }

    /// <summary>The pilot leaps into her seat, and the mecha wakes. A routine that is stopped leaves her there.</summary>
    public IEnumerator<Wait> Board()
    {
        if (Jump)
            yield break;

        var outside = Outside;
        outside.Seat = Node.ToLocal(pilot!.movies[0].Node.Position);
        try
        {
            Tween.To(0, CrouchDepth, CrouchSeconds, outside.Crouch).On(outside).InRealTime();
            yield return Wait.RealSeconds(CrouchSeconds);
            outside.Crouch(0);
            Tween.To(1, 0, LeapSeconds, place => outside.Scale = place).Eased(Ease.InQuad).On(outside).InRealTime();
            yield return Wait.RealSeconds(LeapSeconds);
        }
        finally
        {
            SitDown();
        }
    }

    public override void AddSkills()
    {
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        lockedSortingOrder = 0;
        modelEffects.Add(light);
    }

    /// <summary>Goes by its size, since the whole mecha decides whether its drawers are on.</summary>
    private void ShowSeated(bool isSeated) => pilot?.movies[0].Node.LocalScale = isSeated ? Vector3.One : Vector3.Zero;

    private void SitDown()
    {
        Jump = true;
        Tweens.StopAll(Outside);
        Outside.Crouch(0);
        Outside.Scale = 0;
        ShowSeated(true);
        PlayAnimation("idle", loop: true);
    }
}
