/*
 * Lets the player choose what a pilot calls them. Show draws a button for each name from the
 * goodwill level and the voice lines; Choose asks first if the name has no line, and Send passes
 * the choice to the server. Only its success changes the selection, by drawing the list again with
 * the pilot's new data.
 */
namespace Tideward.Features.Pilots;

/// <summary>The six names that a pilot has for the player, one opened after the other by her goodwill.</summary>
public sealed class LeaderNameChangePage : OLUIPage<LeaderNameChangeUI>
{
    public LeaderNameChangePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/LeaderNameChangeAlert";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);

    /// <param name="Changed">After the server has taken the player's choice.</param>
    public sealed record Choice(ProtoGirl Pilot, Action Changed);
}

/// <summary>The names; a locked one cannot be chosen.</summary>
public sealed class LeaderNameChangeUI : BaseUI
{
    private const int NoNameText = 10023003, BeforeLevelText = 10011938, AfterLevelText = 10011939;
    private const int NotRecordedText = 10013139, AskText = 10023004;

    [Part("names")] private Button[] names = [];
    [Part] private Button btn_close = null!, bgButton = null!;

    private LeaderNameChangePage.Choice choice = null!;

    public override void RefreshData(object? data)
    {
        choice = (LeaderNameChangePage.Choice)data!;
        Show(choice.Pilot.TouchSoundID);
    }

    protected override void OnCreate() => btn_close.OnClick = bgButton.OnClick = _ => page!.StepBack();

    private void Show(int chosen)
    {
        var pilot = choice.Pilot;
        var levels = DatasManager.DataUtils.GetNameUnlockLevel(pilot.Id);
        foreach (var (index, button) in names.Index())
        {
            var voice = PilotVoices.GetVoice(pilot.Id, PilotVoices.FirstName + index);
            // The chosen name stays open even if its level isn't reached: at goodwill 3, a name
            // that asks 5 is locked unless it is the chosen one.
            var isLocked = index != chosen && pilot.GoodwillLevel < levels[index];
            button.Node.Require<Label>("Name").Text = voice?.GetText() ?? DataTools.GetLanguageString(NoNameText);
            button.Node.Require<Label>("desc").Text = voice is null
                ? DataTools.GetLanguageString(NotRecordedText)
                : $"{DataTools.GetLanguageString(BeforeLevelText)}{levels[index]}{DataTools.GetLanguageString(AfterLevelText)}";
            button.Node.Find("lock")!.Active = isLocked;
            button.Interactable = !isLocked;
            button.Selected = index == chosen;
            button.OnClick = _ => Choose(index, voice);
        }
    }

    private void Choose(int index, VoiceData? voice)
    {
        if (names[index].Selected)
            return;
        // Without a line the pilot has nothing to say for this name, so the player has to agree
        // first.
        if (voice is null)
            UGUITools.Ask(AskText, () => Send(index));
        else
            Send(index);
    }

    private void Send(int index) => ServerManager.SetTouchSound(choice.Pilot.Id, index).successAction = _ =>
    {
        // Takes the pilot from the player's data again, since the choice still holds the one the
        // page was opened with. Show then compares levels with the current one.
        choice = choice with { Pilot = DataCenter.Data.Girls[choice.Pilot.Id] };
        choice.Changed();
        Show(index);
    };
}
