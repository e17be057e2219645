namespace Tideward.Features.Chapters;

/// <summary>
/// Tells a player who has yet to win a stage which order wins it, before she sets out under another one. A tap gives that order.
/// </summary>
public sealed class OrderTip : Component
{
    private const int AdviceText = 10073700, GivenText = 10073701, FirstNameText = 10073702;

    /// <summary>There she learns to give orders.</summary>
    private const int Lesson = 10101;

    [Part(".")] private Button button = null!;
    [Part("icon")] private IconSwitcher icon = null!;
    [Part("Text")] private Label words = null!;

    public void Show(Readiness shown, ReadyTeam team)
    {
        var order = team.Places.Count > 1 && DataTools.JudgeStageComplate(Lesson) && !DataTools.JudgeStageComplate(shown.Stage.ID)
            ? shown.Battles.Select(ahead => BetterOrder.Of(shown.Stage, ahead.Battle, Battle.IsAutoFight))
                .FirstOrDefault(better => better != default(GroupActionMode))
            : default;
        Node.Active = order != default(GroupActionMode);
        if (!Node.Active)
            return;
        icon.SelectIndex = (int)order - 1;
        button.Interactable = true;
        button.OnClick = _ =>
        {
            BattleUI.groupMode = (int)order;
            button.Interactable = false;
            Write(GivenText, order);
        };
        Write(AdviceText, order);
    }

    private void Write(int text, GroupActionMode order) =>
        words.Text = DataTools.GetLanguageString(text, DataTools.GetLanguageString(FirstNameText + (int)order - 1));
}
