namespace Tideward.Data;

/// <summary>What the pilots' base skills and the blueprints do for a voyage. Functions of records, for both sides of the wire.</summary>
public static class VoyageRules
{
    private const int Named = 9, Short = 10, Long = 11, Trained = 12;
    private const int FasterInArea = 135, LuckierInArea = 136, FasterOfKind = 137, LuckierOfKind = 138;

    extension(ExpeditionMissionData mission)
    {
        /// <summary>How long this crew is away, in seconds.</summary>
        public int TimeFor(IReadOnlyCollection<ProtoGirl> crew, ProtoTechTree? tech)
        {
            var saving = mission.Help(crew, tech).Where(effect => effect.EffectType is FasterInArea or FasterOfKind).Sum(effect => effect.Param2);
            return mission.NeedTime - (int)((long)mission.NeedTime * Math.Clamp(saving, 0, 100) / 100);
        }

        /// <summary>Its chance of a great success, in percent; it may pass 100.</summary>
        public int LuckFor(IReadOnlyCollection<ProtoGirl> crew, ProtoTechTree? tech) => mission.Help(crew, tech)
            .Sum(effect => effect.EffectType switch
            {
                Short or Long or Trained => effect.Param4,
                LuckierInArea or LuckierOfKind => effect.Param2,
                _ => 0,
            });

        /// <summary>How much of what a pilot can do is of use here, beside those who are chosen already.</summary>
        public int SkillsOf(ProtoGirl pilot, IReadOnlyCollection<ProtoGirl> chosen) =>
            BaseRules.EffectsOf(pilot).Count(effect => mission.IsHelped(effect, chosen.Count > 0 ? chosen : [pilot]));

        private IEnumerable<MCVGirlSkillEffectData> Help(IReadOnlyCollection<ProtoGirl> crew, ProtoTechTree? tech) =>
            MCVGrilSkillEffectTools.LearnedEffects(tech).Concat(crew.SelectMany(BaseRules.EffectsOf))
                .Where(effect => mission.IsHelped(effect, crew));

        private bool IsHelped(MCVGirlSkillEffectData effect, IReadOnlyCollection<ProtoGirl> crew) => effect.EffectType switch
        {
            Named => mission.IsMeantBy(effect),
            Short => mission.IsMeantBy(effect) && mission.NeedTime < effect.Param3,
            Long => mission.IsMeantBy(effect) && mission.NeedTime > effect.Param3,
            Trained => mission.IsMeantBy(effect)
                && crew.Any(pilot => DatasManager.TryGet1<GirlData>(pilot.Id)?.ProfessionType == (ProfessionType)effect.Param3),
            FasterInArea or LuckierInArea => effect.Param1 == mission.MissionAreaType,
            FasterOfKind or LuckierOfKind => effect.Param1 == mission.MCVType,
            _ => false,
        };

        /// <summary>An effect names an area and a kind of mission, or leaves either open.</summary>
        private bool IsMeantBy(MCVGirlSkillEffectData effect) =>
            (effect.Param1 <= 0 || effect.Param1 == mission.MissionAreaType) && (effect.Param2 == 0 || effect.Param2 == mission.MCVType);
    }
}
