/*
 * Builds the property map of a single piece while it is constructed: main values by sub-type,
 * quality and level, strengthening, rolled attributes and feature skills. Table rows count only
 * through the installed source rules, whereas the attributes stored on the piece are added by name
 * as they are. Without a row for the piece the map stays empty.
 */
namespace Tideward.Data;

/// <summary>The properties of one equipment piece. The panel effects of its skills count in battle only.</summary>
public sealed class WidgetPropertyService : BasePropSource
{
    public WidgetPropertyService(ProtoWidget protoWidget, bool inBattle = false)
    {
        if (DatasManager.Get<WidgetData>(protoWidget.WidgetConfigId) is not { } row)
            return;
        var caches = DatasManager.DataUtils;
        InitDataSource(caches.GetWidgetMainPropertyData(row.EquipSubType, protoWidget.QualityType, protoWidget.Level));
        // Strength level 0 means not strengthened, so no row is looked up.
        if (protoWidget.StrengthLevel > 0)
            InitDataSource(caches.GetWidgetIntensifyData(row.EquipSubType, protoWidget.QualityType, protoWidget.StrengthLevel));
        AddAttributes(protoWidget.DeputyAttributes);
        InitPassiveSkill(row, inBattle);
        AddAttributes(protoWidget.ModuleAttributes);
    }

    private void AddAttributes(List<ProtoAttribute> attributes) =>
        attributes.ForEach(attribute => AddProp(attribute.AttributeName, attribute.AttributeValue));

    private void InitPassiveSkill(WidgetData row, bool inBattle)
    {
        var skills = row.FeatureSkill.Where(id => id != 0).Select(id => DatasManager.Get<TrunkSkillData>(id));
        foreach (var skill in skills.OfType<TrunkSkillData>())
        {
            InitDataSource(skill);
            // The skill's own columns count everywhere; outside battle this filter leaves no
            // effects to add.
            foreach (var id in skill.PanelSkillEffectID.Where(id => inBattle && id != 0))
            {
                var effect = DatasManager.TryGet1<PanelSkillEffectData>(id);
                if (effect == null)
                    Log.Error($"没有指定ID {id} 的PanelSkillEffectData数据");
                // A missing effect is only logged: InitDataSource ignores null and the loop goes
                // on.
                InitDataSource(effect);
            }
        }
    }
}
