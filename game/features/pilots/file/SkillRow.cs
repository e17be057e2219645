namespace Tideward.Features.Pilots;

/// <summary>One skill of a pilot. While she has not learned it yet, a lock says when she will.</summary>
public sealed class SkillRow : Component
{
    private const int LearnedText = 10010930, LearnText = 10010931;
    private const int LockedText = 10011601;
    private const float FlashSeconds = 0.7f;

    private static readonly (Color Ink, Color Plate) Active = (Palette.Signal, Color.FromHex(0xD8402F)),
        Passive = (Palette.TideOnSalt, Palette.Tide);

    [Part] public Button skillUpBtn = null!;

    [Part] private Image skillIcon = null!, iconBack = null!, flash = null!;
    [Part] private Button iconBtn = null!;
    [Part] private Label skillnameTxt = null!, skillType = null!, skillDesc = null!, skillleveltxt = null!, lockTxt = null!;
    [Part] private Node mask = null!, learned = null!, dot = null!;
    [Part("skillUpBtn/Text")] private Label caption = null!;

    /// <summary>The skill at its present level.</summary>
    public SkillArrayData? Data { get; private set; }

    /// <summary>There is nothing left to learn.</summary>
    public bool IsMaxLv => Data is not { UpgradeItem.Length: > 0 };

    /// <param name="unlock">The star at which the pilot learns it.</param>
    /// <param name="isActivation">In her own suit she does it in another way.</param>
    public void Show(ProtoGirl pilot, int arrayId, int unlock, bool isActivation)
    {
        var isLearned = pilot.SkillLeveList.TryGetValue(arrayId, out var level);
        Data = DatasManager.DataUtils.GetSkillArrayData(arrayId, isLearned ? level : 1);
        var skill = DatasManager.Get<TrunkSkillData>((isActivation ? Data?.ExclusiveSkillID : Data?.SkillID) ?? 0);
        learned.Active = isLearned;
        mask.Active = !isLearned;
        dot.Active = PilotGrowth.Of(pilot).HasFlag(PilotNews.Skill) && PilotGrowth.CanLearn(pilot, arrayId);
        lockTxt.Text = DataTools.GetLanguageString(LockedText, unlock);
        caption.TextId = IsMaxLv ? LearnedText : LearnText;
        skillleveltxt.SetNumber(isLearned ? level : 1);
        if (skill is null)
            return;

        skillnameTxt.Text = skill.TrunkSkillName;
        skillType.Text = SkillAlertPage.NameOf(skill.TrunkSkillType);
        (skillType.Color, iconBack.Color) = skill.TrunkSkillType == TrunkSkillType.Active ? Active : Passive;
        skillDesc.Text = skill.GetTrunkSkillDesc(nameof(Palette.Signal));
        skillIcon.Sprite = Game.Load<Sprite>(skill.TrunkSkillIcon);
        iconBtn.OnClick = _ => OLUIPage.ShowPage<SkillAlertPage>(skill);
    }

    public void Flash() => Tween.To(0.9f, 0, FlashSeconds, alpha => flash.Alpha = alpha).On(flash).InRealTime();

    protected override void OnCreate() => flash.Alpha = 0;
}
