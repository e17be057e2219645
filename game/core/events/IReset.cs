namespace Tideward.Core;

/// <summary>An object that is reset when it returns to its pool.</summary>
public interface IReset
{
    void Reset();
}
