namespace Tideward.Features.Tutorial;

/// <summary>What a pilot says at one step of a lesson. The id is the lesson's id times 100, plus the step or its number.</summary>
public sealed class GuideLineData : BaseData
{
    /// <summary>The speaker's Latin name in the story's roles.</summary>
    public string Speaker = GuideCommand.Sable;

    public Mood Face = Mood.Smile;

    [Localized] public string Text = "";

    public static GuideLineData? Of(int lesson, int line) => DatasManager.TryGet1<GuideLineData>(lesson * 100 + line);
}
