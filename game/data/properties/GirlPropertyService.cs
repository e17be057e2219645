/*
 * Sums what a pilot gives by herself into the inherited Props, all of it during construction. The
 * constructor with the suit flag reads her table rows through InitDataSource, which takes only the
 * columns named by the installed source rules, so those rules must be in place first. The public
 * constructor runs it and then adds the tech bonuses. MechArmorPropertyService instead starts from
 * a finished map and adds pieces, suits, expert skills and tech itself.
 */
namespace Tideward.Data;

/// <summary>The properties of a pilot without her equipment: her row, star, level, skills, wedding, talents and tech.</summary>
public class GirlPropertyService : BasePropSource
{
    /// <summary>A pilot of the logged-in player.</summary>
    public GirlPropertyService(ProtoGirl protoGirl)
        : this(protoGirl, WidgetGroupTools.GetWidgetGroup(protoGirl)?.IsActivated == true) => AddProps(
            MCVGrilSkillEffectTools.GetAllMCVGirlSkillEffectPropertys(
                protoGirl, WornBy(protoGirl), DataCenter.Data.protoTechTree, DataCenter.Data.ClientData.battleKind));

    /// <param name="protoGirl">The pilot.</param>
    /// <param name="isExclusive">Her own suit is switched on, and gives her its skills.</param>
    internal GirlPropertyService(ProtoGirl protoGirl, bool isExclusive)
    {
        // Without a row for her id this constructor adds nothing, but the public one still adds
        // tech afterwards.
        if (DatasManager.Get<GirlData>(protoGirl.Id) is not { } row)
            return;
        InitDataSource(row);
        InitDataSource(DatasManager.DataUtils.GetGirlStarData(protoGirl.Id, protoGirl.StarLevel));
        InitDataSource(DatasManager.DataUtils.GetGirlLevelData(protoGirl.Id, protoGirl.Level));
        InitSkillData(protoGirl, isExclusive);
        if (protoGirl.Wedding)
            AddProps(row.AffectionAttribute);
        InitTalentProperty(protoGirl, row);
    }

    /// <summary>
    /// Adds into this object's own map, so one map kept by Fitting can start many outfits.
    /// </summary>
    protected GirlPropertyService(PropertyMap herself) => AddProps(herself);

    protected static ProtoWidget[] WornBy(ProtoGirl girl) => WidgetGroupTools.GetWidgetDictionary(girl)?.Values.ToArray() ?? [];

    /// <summary>What a skill gives by itself, in battle and before it.</summary>
    protected void AddPanelSkillProperty(int skillId)
    {
        if (skillId == 0 || DatasManager.Get<TrunkSkillData>(skillId) is not { } skill)
            return;
        foreach (var id in skill.PanelSkillEffectID)
        {
            // Added directly, so these effects count without a source rule for their table.
            if (id != 0 && DatasManager.Get<PanelSkillEffectData>(id) is { } effect)
                AddProps(effect.PassivePropertyAdd);
        }
    }

    private void InitSkillData(ProtoGirl girl, bool isExclusive)
    {
        // The exclusive skill replaces the normal one; a skill never counts in both forms.
        foreach (var skill in GirlTools.GetUnlockedSkillArrayDatas(girl))
            InitDataSource(DatasManager.Get<TrunkSkillData>(isExclusive ? skill.ExclusiveSkillID : skill.SkillID));
    }

    private void InitTalentProperty(ProtoGirl girl, GirlData row)
    {
        var totals = new PropertyMap();
        // Ids run on from layer to layer: layer 2 covers 1 to 2 * PerLayer, and layer 0 counts as
        // 1.
        var talents = Enumerable.Range(1, Math.Clamp(girl.TalentLayer, 1, TalentTools.Layers) * TalentRewardData.PerLayer);
        foreach (var id in talents.Where(id => DataTools.JugeTalentActive(girl, id)))
        {
            if (TalentTools.BonusOf(DatasManager.Get<TalentRewardData>(id), row) is var (property, value))
                totals.Add(property.Name, value);
        }

        AddProps(totals);
        DataTools.GetGirlTalentSkill(girl, row).ForEach(AddPanelSkillProperty);
    }
}
