namespace Tideward.Data;

/// <summary>A row of a static table. Deriving from this makes a table; the class's public fields are its columns.</summary>
public abstract class BaseData
{
    public int ID { get; set; }
    public string Name { get; set; } = "";

    /// <summary>A copy to change without touching the table. Arrays and nested values stay shared.</summary>
    public BaseData Clone() => (BaseData)MemberwiseClone();
}
