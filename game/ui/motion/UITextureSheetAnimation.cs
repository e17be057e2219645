namespace Tideward.UI;

/// <summary>Plays it on the raw image beside it.</summary>
public sealed class UITextureSheetAnimation : SheetAnimation
{
    private RawImage? mf;

    protected override void Show(Rect uv) => (mf ??= Node.Get<RawImage>())?.Uv = uv;
}
