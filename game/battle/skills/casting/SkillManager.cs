/*
 * Keeps the skill lists of one unit and answers questions about them. Init must come first, since
 * it sets the unit and the creator that CreateSkills relies on. AddActiveSkill and AddPassiveSkill
 * enter each skill both in its own list and in skills, and RemoveSkill and Clear keep them in
 * step. Active skills also get an end-of-cast handler, through which the casting half of the class
 * learns that a cast is over. Extra special effects live apart from the skills, with their own add
 * and remove methods.
 */
namespace Tideward.Battles.Skills;

/// <summary>Holds a unit's skills and the extra special effects that it was given. Active skills are cast by index.</summary>
public sealed partial class SkillManager : Component, IComponent
{
    public readonly List<ISkill> skills = [];
    public readonly List<ISkill> activeSkills = [];
    public readonly List<Skill> passiveSkills = [];

    private readonly List<SkillSpecialEffect> skillSpecialEffects = [];
    private BaseUnit unit = null!;
    private ISkillCreator? skillCreator;

    /// <summary>The first main skill of the active list: a pilot's is the one under her button.</summary>
    public Skill? ActiveSkill { get; private set; }

    public Node WeaponAnimatorSkillsContainer { get; private set; } = null!;

    public IEntity UnitEntity => unit.Entity;

    public float AcitveSkillCDRatio => ActiveSkill?.PowerRatio ?? 0;

    public int Count => activeSkills.Count;

    public void Init(BaseUnit owner, ISkillCreator creator)
    {
        // A second call changes nothing: the first owner and creator stay.
        if (skillCreator is not null)
            return;
        (unit, skillCreator) = (owner, creator);
        WeaponAnimatorSkillsContainer = new Node("WeaponAnimatorSkills", Node);
    }

    public void CreateSkills(IEnumerable<int> skillIDs) => skillCreator!.CreateSkills(skillIDs);

    public void AddActiveSkill(ISkill skill)
    {
        activeSkills.Add(skill);
        skills.Add(skill);
        if (skill is Skill main)
        {
            main.OnCastEnd += ActiveSkill_OnEnd;
            // Later main skills do not displace the first.
            ActiveSkill ??= main;
        }
        else if (skill is ActionSkill action)
        {
            action.OnCastEnd += ActionSkill_OnEnd;
        }
    }

    /// <summary>
    /// No end handler is attached, so a passive skill sends no SKILL_END.
    /// </summary>
    public void AddPassiveSkill(Skill skill)
    {
        passiveSkills.Add(skill);
        skills.Add(skill);
    }

    public void RemoveSkillByID(int id) => RemoveSkill(GetSkillByID(id));

    public void RemoveSkill(ISkill? skill)
    {
        if (skill is null || !skills.Remove(skill))
            return;
        skill.Stop();
        // Only a passive skill is destroyed here; an active one is stopped and leaves the lists.
        // Removing an active skill shifts the indices: what was at 1 is then at 0. The cast relies
        // on skills outside the active list having come from AddPassiveSkill.
        if (!activeSkills.Remove(skill) && passiveSkills.Remove((Skill)skill))
            skill.Destroy();
    }

    public void Clear()
    {
        // Works on a copy, so that a skill whose destruction changes the list cannot break the
        // loop.
        using var doomed = BattleInstancePool.Copy(skills);
        foreach (var skill in doomed)
            skill.Destroy();
        skills.Clear();
        activeSkills.Clear();
        passiveSkills.Clear();
        ActiveSkill = null;
    }

    public void StopCurrentSkills()
    {
        // Goes by index, because Stop can set off listeners that add or remove skills, and a
        // foreach would then throw.
        for (var index = 0; index < Count; index++)
        {
            if (activeSkills[index].IsCasting)
                activeSkills[index].Stop();
        }
    }

    public void StopAllPassiveSkills()
    {
        foreach (var skill in passiveSkills)
            skill.StopPassiveSkillEfffects();
    }

    /// <summary>For a unit that has been revived.</summary>
    public void ResumePassiveSkills()
    {
        foreach (var skill in passiveSkills)
            skill.ResumePassiveSkillEffects();
    }

    public void StopSkillByIndex(int index) => At(index)?.Stop();

    public bool CheckSkillIndex(int index) => index >= 0 && index < Count;

    public bool IsSkillCasting(int index) => At(index) is { IsCasting: true };

    /// <summary>
    /// Leaves out control and time pause, which CastSkill checks on top, so true here does not
    /// promise a cast.
    /// </summary>
    public bool IsSkillEnableToCast(int index) => !unit.isDead && At(index) is { IsEnableToCast: true };

    /// <summary>
    /// A bare action skill has no such answer of its own, so the unit's main skill answers for it.
    /// </summary>
    public bool IsCanMoveWhenCastingSkill(int index) =>
        CheckSkillIndex(index) && (At(index) as Skill ?? ActiveSkill) is { CanMoveWhenCasting: true };

    public ActionSkillInfo? GetSkillEffectData(int index) => InfoOf(At(index));

    /// <summary>
    /// Searches active and passive skills in the order they were added; the two methods below look
    /// only at main skills in the active list.
    /// </summary>
    public ISkill? GetSkillByID(int id)
    {
        foreach (var skill in skills)
        {
            if (skill.ID == id)
                return skill;
        }

        return null;
    }

    public Skill? GetSkillByTrunkSkillID(int id) => activeSkills.OfType<Skill>().FirstOrDefault(skill => skill.ID == id);

    /// <summary>
    /// Goes by the id of the action skill inside, not by the main skill's own.
    /// </summary>
    public Skill? GetSkillBySubSkillID(int id) =>
        activeSkills.OfType<Skill>().FirstOrDefault(skill => skill.ActionSkill?.ID == id);

    /// <summary>
    /// Each call adds another effect, even for an id already present. RemoveSkillEffect takes off
    /// the first match, so after two additions and one removal one is still in force.
    /// </summary>
    public void AddSkillEffect(int id)
    {
        var source = new SourceData { owner = unit, skillID = id, sourceType = SourceType.Driver };
        if (SkillSpecialEffectInfo.Of(id, 0, source) is not { } info)
            return;
        var effect = SkillSpecialEffect.Create(info, Node, UnitEntity);
        skillSpecialEffects.Add(effect);
        effect.Enable = true;
    }

    public void RemoveSkillEffect(int id)
    {
        if (ExtraEffect(id) is not { } effect)
            return;
        skillSpecialEffects.Remove(effect);
        effect.Remove();
    }

    /// <summary>
    /// Reaches the first match in each main skill as well as the first extra effect with that id.
    /// </summary>
    public void SetSpeicialSkillEnabled(int id, bool enabled)
    {
        foreach (var skill in skills.OfType<Skill>())
            skill.SetSpeicialSkillEnabled(id, enabled);
        SetExtraSkillEffectEnabled(id, enabled);
    }

    public void SetExtraSkillEffectEnabled(int id, bool enabled) => ExtraEffect(id)?.Enable = enabled;

    /// <summary>
    /// A bare action skill gives its own data, a main skill that of its action skill, or null if it
    /// has none.
    /// </summary>
    private static ActionSkillInfo? InfoOf(ISkill? skill) => (skill as ActionSkill ?? (skill as Skill)?.ActionSkill)?.Info;

    /// <summary>
    /// Turns any index out of range into null, which is why the public methods accept one without a
    /// check.
    /// </summary>
    private ISkill? At(int index) => CheckSkillIndex(index) ? activeSkills[index] : null;

    private SkillSpecialEffect? ExtraEffect(int id) => skillSpecialEffects.Find(effect => effect.Info.ID == id);
}
