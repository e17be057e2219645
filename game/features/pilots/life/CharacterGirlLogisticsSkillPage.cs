namespace Tideward.Features.Pilots;

/// <summary>What each of a pilot's natures has taught her, and what it still will. Shown with her record.</summary>
public sealed class CharacterGirlLogisticsSkillPage : OLUIPage<CharacterGirlLogisticsSkillUI>
{
    public CharacterGirlLogisticsSkillPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) =>
            uiPath = "Prefabs/UI/CharacterUI/CharacterGirlLogisticsSkillUI";

    public override void StepBack() => ui.btnBack.Press();

    public override void StepOn() => ui.btnBack.Press();

    /// <summary>The player has seen what is new.</summary>
    public override void Disable()
    {
        if (ui?.protoGirl is { } pilot)
            LocalUserStorage.ClearNewLogisticsSkill(pilot.Id);
        base.Disable();
        MessageCenter.Dispatch(MsgType.MCVSkillChanged);
    }
}

/// <summary>A ladder for each nature. The pilot's present step is lit.</summary>
public sealed class CharacterGirlLogisticsSkillUI : BaseUI
{
    private static readonly string[] NatureLevel = ["?", "E", "E+", "D", "D+", "C", "C+", "B", "B+", "A", "A+", "S", "S+"];

    [Part] public Button btnBack = null!;

    [Part] private Button bgButton = null!;
    [Part("Title")] private Label title = null!;
    [Part("ladders")] private NatureLadder[] ladders = [];

    public ProtoGirl? protoGirl { get; private set; }

    public static string GetNatureLevelStr(int level) => NatureLevel.ElementAtOrDefault(level) ?? "";

    /// <summary>The last skill that the pilot has learned from a nature; null before the first.</summary>
    public static MCVNatureUnlockSkillData? GetLogisticsSkillConfig(int girl, int nature, int level) =>
        level <= 0 ? null : DatasManager.DataUtils.GetMCVNatureUnlockSkillData(girl, nature, level);

    public override void RefreshData(object? data) => ShowLogisticsSkillInfo((ProtoGirl)data!);

    public void ShowLogisticsSkillInfo(ProtoGirl pilot)
    {
        protoGirl = pilot;
        var row = DatasManager.Get<GirlData>(pilot.Id)!;
        title.Text = $"{row.Name}・{DataTools.GetMCVNatureDesc(row.MainNature)}";
        foreach (var (index, ladder) in ladders.Index())
            ladder.Show(pilot, index + 1);
    }

    protected override void OnCreate() => btnBack.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
}

/// <summary>One nature: the skill that it has given the pilot, and the steps to the next ones.</summary>
public sealed class NatureLadder : Component
{
    private const int NothingText = 10013504, NothingYetText = 10013505;

    private static readonly Color Here = Palette.Signal, There = Palette.TextSoft;

    [Part] private Label NatureName = null!, skillName = null!, skillDesc = null!;
    [Part] private Image skillIcon = null!;
    [Part("steps")] private Label[] steps = [];
    [Part] private Node new_img = null!;

    public void Show(ProtoGirl pilot, int nature)
    {
        var level = pilot.NatureDic.GetValueOrDefault(nature)?.AttrLvl ?? 0;
        var current = CharacterGirlLogisticsSkillUI.GetLogisticsSkillConfig(pilot.Id, nature, level);
        var skill = DatasManager.TryGet1<MCVGirlSkillData>(current?.SkillID ?? 0);
        NatureName.Text = $"{DataTools.GetMCVNatureDesc(nature)} {CharacterGirlLogisticsSkillUI.GetNatureLevelStr(level)}";
        new_img.Active = LocalUserStorage.ContainsNewLogisticsSkillNature(pilot.Id, nature);
        skillIcon.Node.Active = skill is not null;
        if (skill is not null)
            skillIcon.Sprite = Game.Load<Sprite>(skill.SkillIcon);
        skillName.Text = skill?.SkillName ?? DataTools.GetLanguageString(NothingText);
        skillDesc.Text = skill?.SkillDesc ?? DataTools.GetLanguageString(NothingYetText);

        var unlocks = DatasManager.DataUtils.GetMCVNatureUnlockSkillDataS(pilot.Id, nature);
        foreach (var (index, step) in steps.Index())
        {
            step.Node.Active = index < unlocks.Count;
            if (!step.Node.Active)
                continue;
            var unlock = unlocks[index];
            step.Text = $"{CharacterGirlLogisticsSkillUI.GetNatureLevelStr(unlock.NatureLevel)} {GistOf(unlock.SkillID)}";
            step.Color = unlock == current ? Here : There;
        }
    }

    /// <summary>The words of a skill up to its number: what it helps with, and by how much.</summary>
    private static string GistOf(int skill) =>
        DatasManager.TryGet1<MCVGirlSkillData>(skill)?.SkillDesc is { } words ? words[..(words.IndexOf('%') + 1)] : "";
}
