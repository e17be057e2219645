namespace Tideward.Engine.UI;

/// <summary>An area that takes the pointer and draws nothing.</summary>
public class Catcher : Graphic
{
    protected override void Build(UIMesh mesh, Rect rect)
    {
    }
}
