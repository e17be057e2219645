using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Tideward.Engine.Controls;

/// <summary>
/// Has keys write text for as long as a field takes it, through the method by which the player writes Chinese, if she has one. That opens
/// its window at the caret.
/// </summary>
internal sealed unsafe class InputMethod(Window window)
{
    /// <summary>What it takes at most to hand over a word that the field has written already.</summary>
    private static readonly TimeSpan HandOver = TimeSpan.FromSeconds(0.1);

    private long? forgetsSince;
    private Rect caret;

    public void Follow()
    {
        if (!App.HasFocus)
        {
            // It forgets the word by itself.
            Input.IsWordTaken = false;
            return;
        }

        if (forgetsSince is { } since && Stopwatch.GetElapsedTime(since) > HandOver)
            forgetsSince = null;
        if (Input.IsWordTaken)
            ForgetWord();
        else if (forgetsSince is null && Input.TakesText != SDL_TextInputActive(window.Handle))
            _ = Input.TakesText ? SDL_StartTextInput(window.Handle) : SDL_StopTextInput(window.Handle);
        if (Input.TakesText && caret != Input.Caret)
            MoveTo(Input.Caret);
    }

    public void Hear(in SDL_Event happening)
    {
        if (forgetsSince is not null)
            return;
        if (happening.Type == SDL_EventType.SDL_EVENT_TEXT_INPUT)
        {
            InputFeed.Type(happening.text.GetText() ?? "");
            return;
        }

        var word = happening.edit.GetText() ?? "";
        var writesOnAt = happening.edit.start;
        InputFeed.Compose(word, writesOnAt < 0 ? word.Length : Math.Min(writesOnAt, word.Length));
    }

    /// <summary>
    /// Some methods keep a word that is only cleared. And one that is stopped before it has handed over its word lets the next letter
    /// pass.
    /// </summary>
    private void ForgetWord()
    {
        Input.IsWordTaken = false;
        forgetsSince = Stopwatch.GetTimestamp();
        SDL_StopTextInput(window.Handle);
        SDL_StartTextInput(window.Handle);
    }

    private void MoveTo(Rect place)
    {
        caret = place;
        var density = SDL_GetWindowPixelDensity(window.Handle);
        var (corner, size) = (new Vector2(place.X, Screen.Height - place.YMax) / density, place.Size / density);
        var area = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)size.X, h = (int)size.Y };
        SDL_SetTextInputArea(window.Handle, &area, 0);
    }
}
