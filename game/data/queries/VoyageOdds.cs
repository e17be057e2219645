namespace Tideward.Data;

/// <summary>How a voyage goes with a certain crew. The page promises by these figures, and the server keeps them.</summary>
public static class VoyageOdds
{
    private const int OfErrandAndArea = 9, Shorter = 10, Longer = 11, WithProfession = 12;
    private const int AreaTime = 135, AreaChance = 136, ErrandTime = 137, ErrandChance = 138;

    /// <summary>The chance of a great success, in percent. An ordinary success is certain.</summary>
    public static int Chance(ExpeditionMissionData mission, IReadOnlyCollection<ProtoGirl> crew, ProtoTechTree? tech) =>
        Effects(crew, tech).Sum(effect => ChanceOf(effect, mission, crew)) + crew.Sum(NatureBonus);

    public static int Seconds(ExpeditionMissionData mission, IReadOnlyCollection<ProtoGirl> crew, ProtoTechTree? tech)
    {
        var saved = Effects(crew, tech).Sum(effect => effect.EffectType switch
        {
            AreaTime when effect.Param1 == mission.MissionAreaType => effect.Param2,
            ErrandTime when effect.Param1 == mission.MCVType => effect.Param2,
            _ => 0,
        });
        return mission.NeedTime - (int)(Math.Clamp(saved, 0, 100) / 100f * mission.NeedTime);
    }

    /// <summary>How many of a pilot's base skills help on this voyage.</summary>
    /// <param name="company">Who goes or could go with her: some skills need a partner.</param>
    public static int Skills(ExpeditionMissionData mission, ProtoGirl pilot, IReadOnlyCollection<ProtoGirl> company) =>
        Effects([pilot], tech: null).Count(effect => Helps(effect, mission, company));

    /// <summary>Those of the pilot's base skills that do.</summary>
    public static IEnumerable<MCVGirlSkillData> SkillsFor(
        ExpeditionMissionData mission, ProtoGirl pilot, IReadOnlyCollection<ProtoGirl> company) => pilot.UsedSkillIDs
        .Select(DatasManager.TryGet1<MCVGirlSkillData>).OfType<MCVGirlSkillData>()
        .Where(skill => BaseRules.EffectsOfSkill(skill.ID).Any(effect => Helps(effect, mission, company)));

    /// <summary>
    /// Whether the pilot can still go, given those who have been chosen: every profession that is asked for needs a place.
    /// </summary>
    public static bool HasPlaceFor(ExpeditionMissionData mission, IEnumerable<ProtoGirl> chosen, ProtoGirl pilot)
    {
        var professions = chosen.Append(pilot).Select(ProfessionOf).ToList();
        var count = professions.Count;
        var missing = mission.ProfessionLimit.Count(limit => !professions.Remove(limit));
        return count + missing <= mission.NeedRoleNum;
    }

    /// <summary>Whether a crew for it can be found among these pilots.</summary>
    public static bool HasCrew(ExpeditionMissionData mission, List<ProtoGirl> pilots)
    {
        var professions = pilots.ConvertAll(ProfessionOf);
        return pilots.Count >= mission.NeedRoleNum && mission.ProfessionLimit.All(professions.Remove)
            && pilots.Exists(pilot => pilot.Level >= mission.LevelLimit && HasPlaceFor(mission, [], pilot));
    }

    public static int ProfessionOf(ProtoGirl pilot) => (int)(DatasManager.Get<GirlData>(pilot.Id)?.ProfessionType ?? 0);

    private static int NatureBonus(ProtoGirl pilot) => DatasManager.TryGet1<MCVNatureIdData>(
        DatasManager.TryGet1<GirlData>(pilot.Id)?.MainNature ?? 0)?.VoyageBonus ?? 0;

    private static bool Helps(
        MCVGirlSkillEffectData effect, ExpeditionMissionData mission, IReadOnlyCollection<ProtoGirl> company) =>
        ChanceOf(effect, mission, company) != 0
        || (effect.EffectType == AreaTime && effect.Param1 == mission.MissionAreaType)
        || (effect.EffectType == ErrandTime && effect.Param1 == mission.MCVType)
        || (effect.EffectType == OfErrandAndArea && Matches(effect, mission));

    private static IEnumerable<MCVGirlSkillEffectData> Effects(IEnumerable<ProtoGirl> crew, ProtoTechTree? tech) => crew
        .SelectMany(pilot => pilot.UsedSkillIDs)
        .SelectMany(skill => DatasManager.TryGet1<MCVGirlSkillData>(skill)?.EffectIds ?? [])
        .Select(effect => DatasManager.TryGet1<MCVGirlSkillEffectData>(effect))
        .OfType<MCVGirlSkillEffectData>()
        .Concat(MCVGrilSkillEffectTools.LearnedEffects(tech));

    private static int ChanceOf(MCVGirlSkillEffectData effect, ExpeditionMissionData mission, IEnumerable<ProtoGirl> crew) =>
        effect.EffectType switch
        {
            Shorter when Matches(effect, mission) && mission.NeedTime < effect.Param3 => effect.Param4,
            Longer when Matches(effect, mission) && mission.NeedTime > effect.Param3 => effect.Param4,
            WithProfession when Matches(effect, mission)
                && crew.Any(pilot => ProfessionOf(pilot) == effect.Param3) => effect.Param4,
            AreaChance when effect.Param1 == mission.MissionAreaType => effect.Param2,
            ErrandChance when effect.Param1 == mission.MCVType => effect.Param2,
            _ => 0,
        };

    private static bool Matches(MCVGirlSkillEffectData effect, ExpeditionMissionData mission) =>
        (effect.Param1 <= 0 || effect.Param1 == mission.MissionAreaType)
        && (effect.Param2 == 0 || effect.Param2 == mission.MCVType);
}
