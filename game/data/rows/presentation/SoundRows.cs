namespace Tideward.Data;

/// <summary>A sound as tables and widgets name it. The id 0 means silence.</summary>
public sealed class CriTableData : BaseData
{
    public string Description = "";
    public string GroupTag = "";

    /// <summary>Also decides the channel.</summary>
    public string CueSheet = "";

    public string CueName = "";
    public bool Loop;
    public float Volume = 1;

    /// <summary>In cents.</summary>
    public int Pitch;
}

/// <summary>The music of a page.</summary>
public sealed class CriPageData : BaseData
{
    public string PageName = "";
    public string CueSheet = "";
}

/// <summary>How the mouth moves for each line of the voice set that the row is named after.</summary>
public sealed class MouthData : BaseData
{
    public Dictionary<string, MouthRecord> data = [];

    public sealed class MouthRecord
    {
        /// <summary>Level, seconds, level, seconds: a level holds once its time has passed.</summary>
        public List<float> values = [];

        public ParagraphData[]? paragraphs;
    }

    /// <summary>Which actor speaks, and for how many seconds. Paragraphs lie end to end.</summary>
    public sealed class ParagraphData
    {
        public int index;
        public float time;
    }
}
