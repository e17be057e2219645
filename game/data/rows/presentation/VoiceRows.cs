namespace Tideward.Data;

/// <summary>The voice lines that a pilot has for each occasion.</summary>
public sealed class GirlVoiceData : BaseData
{
    public int[] GetVoice = [];
    public int[,] TouchVoice = { };
    public int[] StandbyVoice = [];
    public int[] BirthdayVoice = [];
    public int[] MarryVoice = [];
    public int[] FormationVoice = [];
    public int[] FightVoice = [];
    public int[] StartVoice = [];
    public int[] SwitchVoice = [];
    public int[] DeathVoice = [];
    public int[] SkillCDVoice = [];
    public int[] SkillUseVoice = [];
    public int[] HPLessVoice = [];
    public int[] WinVoice = [];
    public int[] FailVoice = [];
    public int[] DeployVoice = [];
    public int[] UpgradeVoice = [];
    public int[] PromoteVoice = [];
    public int[] SkillUpgrade = [];
}

/// <summary>The subtitle and the face of one voice line. Its id is the skin id × 1000 plus the line's number.</summary>
public sealed class VoiceData : BaseData
{
    [Localized] public string Text = "";

    /// <summary>What she says instead once this stage is won; without a stage, once the story is over.</summary>
    [Localized] public string LaterText = "";
    [RefersTo(typeof(StageData))] public int LaterStage;

    public int Face;
}

/// <summary>How the mouth follows one voice line, or all lines of a skin. A negative value means the default.</summary>
public sealed class VoiceExData : BaseData
{
    public float gain = -1;
    public int smooth = -1;
    public float tweenSpeed = -1;
    public float priorAmout = -1;
    public ParagraphData[] paragraphs = [];

    /// <summary>Which actor speaks, and the seconds into the line that go with it.</summary>
    public sealed class ParagraphData
    {
        public int index;
        public float time;
    }
}
