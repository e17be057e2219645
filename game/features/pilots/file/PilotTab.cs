using static Tideward.Data.DataTools;

namespace Tideward.Features.Pilots;

/// <summary>One of the tabs of a pilot's file.</summary>
public abstract class PilotTab : BaseUI
{
    /// <summary>Until this feature opens, the file does not have the tab. The first tab is always there.</summary>
    public ButtonOpenType feature = ButtonOpenType.Pilot;

    protected GirlInfo File => Node.GetAbove<GirlInfo>()!;

    /// <summary>How the pilot reacts.</summary>
    public virtual Mood Mood => Mood.Calm;

    /// <summary>What can be done here, which marks the tab when it is possible.</summary>
    public virtual PilotNews News => PilotNews.None;

    public abstract void Show(ProtoGirl pilot, GirlData row);

    /// <summary>Presses the red button of the tab, if there is one.</summary>
    public virtual void StepOn() { }

    /// <summary>A button that would only say what is missing looks shut, but still says it.</summary>
    protected static void ShowReady(Button button, bool isReady) =>
        button.Node.Get<Image>()!.Sprite = isReady ? Game.Load<Sprite>("ui_button_primary_normal") : button.DisabledSprite;

    /// <summary>What can't be done is a pity to the pilot too.</summary>
    protected void Tell(int text) => Tell(GetLanguageString(text));

    protected void Tell(string words)
    {
        File.figure.React(Mood.Worry);
        UGUITools.Tell(words);
    }
}
