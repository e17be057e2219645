namespace Tideward.Map;

// Help from afar: which skills the player has taken along, and where she calls for them.
public sealed partial class NavController
{
    public const int SkillSlots = 2;

    /// <summary>The skills that the map offers.</summary>
    public IEnumerable<MapSkillData> OfferedSkills =>
        prefabChecker.skills.Select(id => DatasManager.Get<MapSkillData>(id)).OfType<MapSkillData>();

    /// <summary>The skill whose target the player is choosing, while time stands still.</summary>
    public NavSkill? AimedSkill { get; private set; }

    public MapSkillData? SkillAt(int slot) =>
        navSceneData?.skills.ElementAtOrDefault(slot) is > 0 and var id ? DatasManager.TryGet1<MapSkillData>(id) : null;

    /// <summary>The same skill is never in two slots: they change places.</summary>
    public void TakeSkill(int slot, MapSkillData skill)
    {
        var slots = navSceneData!.skills;
        if (slots.IndexOf(skill.ID) is >= 0 and var other)
            slots[other] = slots[slot];
        slots[slot] = skill.ID;
        GameTools.SaveByte(LastPackFile, slots.ToArray());
    }

    /// <summary>Its cooldown, in seconds of walking.</summary>
    public float SecondsLeft(int slot) => MathF.Max(0, (navSceneData?.skillsReadyAt.ElementAtOrDefault(slot) ?? 0) - navTime);

    public bool CanCall(int slot) => workingPeriod == MapPeriod.Running && SkillAt(slot) is not null && SecondsLeft(slot) == 0
        && selected is { CurBulletNumber: > 0, ProcedureMove: false };

    public void AimSkill(int slot)
    {
        CancelSkill();
        if (!CanCall(slot))
            return;
        AimedSkill = CreateSkill(SkillAt(slot)!.ID);
        SystemPause(AimedSkill);
    }

    public void CancelSkill()
    {
        if (AimedSkill is null)
            return;
        AimedSkill.Node.Destroy();
        EndAim(AimedSkill);
    }

    /// <summary>Calls for it where it is. The squad that is led pays with ammunition.</summary>
    public void CallSkill()
    {
        if (AimedSkill is not { } called || selected is not { } squad)
            return;
        squad.CurBulletNumber--;
        var slot = navSceneData!.skills.IndexOf(called.Index);
        navSceneData.skillsReadyAt[slot] = navTime + DatasManager.Get<MapSkillData>(called.Index)!.SkillCoolDown;
        called.DelayRelease();
        EndAim(called);
    }

    private void EndAim(NavSkill aimed)
    {
        AimedSkill = null;
        SystemResume(aimed);
    }

    /// <summary>What she has taken along to this stage the last time, or else the first that are on offer.</summary>
    private void PackSkills()
    {
        int[] offered = [.. OfferedSkills.Select(skill => skill.ID)];
        var last = GameTools.LoadByte<int[]>(LastPackFile) ?? [];
        navSceneData!.skills = [.. last.Intersect(offered).Concat(offered.Except(last)).Take(SkillSlots)];
        navSceneData.skillsReadyAt = [.. navSceneData.skills.Select(_ => 0f)];
    }

    private NavSkill CreateSkill(int index)
    {
        var skill = Game.Load<Template>(DatasManager.Get<MapSkillData>(index)!.SkillName)!.Spawn<NavSkill>(Node);
        skill.Index = index;
        return skill;
    }
}
