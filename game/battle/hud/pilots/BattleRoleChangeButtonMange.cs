namespace Tideward.Battles.Hud;

/// <summary>The pilots' icons, the controlled pilot first, and the switch that lets them all cast by themselves.</summary>
public sealed class BattleRoleChangeButtonMange : Component
{
    public BattleGirlIconManage[] iconList = [];
    public Button autoSkill = null!;

    private bool isAutoSkillShown;

    /// <summary>A gauge has been full in this fight.</summary>
    public bool HasAnyoneBeenReady { get; set; }

    public void Init(BattleUI hud)
    {
        foreach (var icon in iconList)
            icon.Init(hud);
        autoSkill.LockFunction = hud.IsSwitchMeant;
        autoSkill.OnSwitch = _ => Battle.IsAutoSkill = !Battle.IsAutoSkill;
    }

    public void SetRoles(IReadOnlyList<PlayerUnit> pilots)
    {
        for (var i = 0; i < iconList.Length; i++)
            iconList[i].SetRole(pilots.ElementAtOrDefault(i));
        UpdateAutoSkillBtn();
    }

    public BattleGirlIconManage? GetByStoryGirlId(int GirlID) =>
        Array.Find(iconList, icon => icon.girl?.storyGirlIndex == GirlID);

    /// <summary>0 stands for the controlled pilot.</summary>
    public BattleGirlIconManage? GetByGirlId(int GirlID) =>
        Array.Find(iconList, icon => GirlID == 0 || icon.girl?.GirlID == GirlID);

    public BattleGirlIconManage? GetByPlayerUnit(PlayerUnit? unit) =>
        unit is null ? null : Array.Find(iconList, icon => icon.girl == unit);

    /// <summary>Lets two pilots swap their icons.</summary>
    public void Change(PlayerUnit id, PlayerUnit? id2)
    {
        if (GetByPlayerUnit(id) is not { } first || GetByPlayerUnit(id2) is not { } second)
            return;
        first.SetRole(id2);
        second.SetRole(id);
    }

    public void SetChangeRoleState(bool state)
    {
        foreach (var icon in iconList)
            icon.ShowAsChoice(state);
    }

    /// <summary>Whether the icon of a pilot who is not controlled is being pressed.</summary>
    public bool GetButtonRunState() => iconList.Skip(1).Any(icon => icon.isEventRun);

    /// <summary>How far the cards, and the button below them, reach to the right at that height of the screen. 0 beneath them.</summary>
    public float EdgeAt(float height)
    {
        var edge = 0f;
        for (var i = 0; i < Node.Children.Count; i++)
        {
            if (Node.Children[i] is { Active: true } part && part.Get<Box>()!.ScreenRect is var area && area.Y <= height)
                edge = MathF.Max(edge, area.XMax);
        }

        return edge;
    }

    /// <summary>False when no skill was being aimed.</summary>
    public bool CancelAim()
    {
        var aiming = Array.Find(iconList, static icon => icon.IsAiming);
        aiming?.CancelAim();
        return aiming is not null;
    }

    public bool CastOneAutomatically()
    {
        foreach (var icon in iconList)
        {
            if (icon.CheckAutoCastSkill())
                return true;
        }

        return false;
    }

    /// <summary>The settings have that switch, too.</summary>
    protected override void OnStep()
    {
        if (isAutoSkillShown != Battle.IsAutoSkill)
            UpdateAutoSkillBtn();
    }

    private void UpdateAutoSkillBtn()
    {
        isAutoSkillShown = Battle.IsAutoSkill;
        autoSkill.Node.Require<IconSwitcher>("Image").SelectIndex = Battle.IsAutoSkill ? 1 : 0;
        foreach (var icon in iconList)
            icon.UpdateAutoSkillBtn();
    }
}
