/*
 * Adds up a pilot's talents into one text. RefreshData keeps the pilot and writes the count of her
 * points, and Show builds the list from her record; btn_max runs Show again to switch between the
 * lit talents and all that are open to her. Show reads the pilot field, so RefreshData has to come
 * first.
 */
namespace Tideward.Features.Pilots;

/// <summary>All that a pilot's lit lamps give her, or would if every one were lit. Its data is her record.</summary>
public sealed class TalentInfoAlertPage : OLUIPage<TalentInfoAlertUI>
{
    public TalentInfoAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/TalentInfoAlert";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

/// <summary>The sums of the properties, then the skills.</summary>
public sealed class TalentInfoAlertUI : BaseUI
{
    private const int NothingText = 10023125;

    [Part] private Label progressTxt = null!, contentTxt = null!;
    [Part] private Toggle btn_max = null!;
    [Part] private Button btn_close = null!, bgButton = null!;

    private ProtoGirl pilot = null!;

    public override void RefreshData(object? data)
    {
        pilot = (ProtoGirl)data!;
        progressTxt.Text = $"{TalentTools.PointsOf(pilot)} / {TalentTools.Layers * TalentRewardData.PerLayer}";
        Show();
    }

    protected override void OnCreate()
    {
        btn_close.OnClick = bgButton.OnClick = _ => page!.StepBack();
        btn_max.Changed += _ => Show();
    }

    private void Show()
    {
        var row = DatasManager.Get<GirlData>(pilot.Id)!;
        var open = DatasManager.TryGet1<TalentSpecialData>(pilot.Id)?.TalentOpen ?? TalentTools.Layers;
        // Talent ids run on from 1 through the floors, so 3 open floors of ten are ids 1 to 30. A
        // pilot without a row of her own has all floors open. With btn_max on, the filter lets
        // dark lamps through too.
        var talents = Enumerable.Range(1, open * TalentRewardData.PerLayer)
            .Where(id => btn_max.IsOn || DataTools.JugeTalentActive(pilot, id))
            .Select(id => DatasManager.Get<TalentRewardData>(id)).ToList();
        // A talent that raises a skill gives null here, and OfType drops it. The rest are summed
        // by property: 0.05 and 0.03 of a float property become one line with +8%.
        var properties = talents.Select(talent => TalentTools.BonusOf(talent, row)).OfType<(PropertyData Property, float Value)>()
            .GroupBy(bonus => bonus.Property)
            .Select(bonus => (Property: bonus.Key, Value: bonus.Sum(part => part.Value)))
            .Select(sum => sum.Property.DateType == "float"
                ? $"{sum.Property.UiDesc}  <color=enough>+{sum.Value * 100:0.##}%</color>"
                : $"{sum.Property.UiDesc}  <color=enough>+{sum.Value:0}</color>");

        // The ten levels of a skill follow each other, from 1 in the last digit to 0 of the next ten.
        var skills = talents.Select(talent => TalentTools.SkillOf(talent, row)).OfType<TrunkSkillData>()
            .GroupBy(skill => (skill.ID - 1) / 10).Select(levels => levels.Last())
            .Select(skill => $"<color=signal>{skill.TrunkSkillName}</color>  {skill.GetTrunkSkillDesc(nameof(Palette.Signal))}");
        // Both queries are lazy and run here. The talents are in order of their ids, so the level
        // kept for a skill is the one from the highest floor in the list.
        var text = string.Join("\n", properties.Concat(skills));
        contentTxt.Text = text.Length > 0 ? text : DataTools.GetLanguageString(NothingText);
    }
}
