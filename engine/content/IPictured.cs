namespace Tideward.Engine.Content;

/// <summary>An asset that is drawn from pictures, which should lie on the card before it is shown.</summary>
public interface IPictured
{
    IEnumerable<Texture> Pictures { get; }
}
