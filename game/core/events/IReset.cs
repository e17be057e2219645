namespace Tideward.Core;

/// <summary>An object that a pool wipes when it comes back.</summary>
public interface IReset
{
    void Reset();
}
