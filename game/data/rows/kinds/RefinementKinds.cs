namespace Tideward.Data;

/// <summary>How a new piece gets its secondary properties.</summary>
public enum PropertyType
{
    None,
    Random,
    Fixed,
    RandomFourSecondary,
}

/// <summary>How a new piece gets its quality.</summary>
public enum WidgetQualityGetType
{
    None,
    RandomQuality,
    FixedQuality,
}

/// <summary>The bonus of a module's breakthrough.</summary>
public enum HeresyType
{
    AddProperty,
    UnlockSecondary,
    QualityUp,
}

/// <summary>The section in which a secondary property is listed.</summary>
public enum VicePropertyType
{
    None,
    Primary,
    Secondary,
    NewSecondary,
}

/// <summary>How the value of a secondary property is written.</summary>
public enum ViceValueType
{
    None,
    Integer,
    Percent,
}

/// <summary>How the value of a secondary property is rolled.</summary>
public enum ValueRandomType
{
    None,
}
