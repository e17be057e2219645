/*
 * Builds the gallery's samples of labels, rich text, typing, counting and text effects. Setups
 * give a widget its text or a button that does so, and the read-outs tell whether an animation is
 * still running. That state is found in different ways: from a flag, from the number of letters
 * revealed, or from whether an effect's component is still on the node. Several entries lengthen a
 * text to show that a plate or icon keeps up with it.
 */
namespace Tideward.Debugging;

/// <summary>The texts of the gallery, and what moves and dresses them.</summary>
internal static class TextExhibits
{
    public static Exhibit[] All =>
    [
        Exhibit.Of<Label>("The styles of the kit. A text wraps, then shrinks, then ends in dots."),
        Exhibit.Of<HrefText>("Links and small pictures in a text.", (text, show) =>
        {
            // The href value is what a click hands to onHrefClick, so the first link reports "link
            // log" and the second "link crew". The quad tag puts a small picture in front.
            text.text = "<quad name=ui_star_on size=25 width=1 /> 詳情請見<a href=log>航海日誌</a>，或詢問<a href=crew>船員</a>。";
            text.onHrefClick += link => show.Report($"link {link}");
            text.onOtherClick += _ => show.Report("no link");
            show.Offer("Recolour", () =>
            {
                var links = text.Node.Get<HrefManage>()!;
                links.color = Palette.Coral;
                // Applies the colour set just before to the links, so the order of the two lines
                // matters.
                links.UpdataColor();
            });
        }),
        Exhibit.Of<AdvancedText>("Pictures, a gradient, shadow, outlines, a material, and moved letters.", (text, show) =>
        {
            text.text = "獲得 <image src=ui_star_on/><image src=ui_star_on/> 兩顆星";
            // Moves the first letter alone, by 10 along the y axis, and turns it by 0.4.
            show.Offer("Move", () => text.SetCharOffest(0, new Vector2(0, 10), rotation: 0.4f));
            show.Offer("Shorten", () =>
            {
                text.text = "剩下 <image src=ui_star_off/> 一顆";
                // The old text had two pictures and the new one has one. The cleaning comes after
                // the new text, as only then is it known which pictures are left over.
                text.ClearUnUsedInLineImage();
            });
            // Inline pictures are children of the text's node, so this count shows whether the
            // unused ones have gone.
            show.Watch(() => $"pictures: {text.Node.Children.Count}");
        }),
        Exhibit.Of<UITextEffect>("Reveals a title; its newest letter trembles.", (title, show) =>
            show.Offer("Play", () => title.text = "鹽灘邊上的燈火")),
        new(nameof(TextShake), "Coloured letters tremble for a moment; white ones stand still.", show =>
        {
            // The label is found once and shared by the button and the read-out.
            var value = show.Part<Label>("Value");
            show.Offer("Begin", () => TextShake.Begin(value, radius: 8));
            // The effect is a component on the label's node for as long as it runs, so its absence
            // means that the letters are at rest.
            show.Watch(() => value.Node.Get<TextShake>() is null ? "at rest" : "trembling");
        }),
        Exhibit.Of<TextTypingEffect>("Types a text out; its button skips to the end.", (typist, show) =>
        {
            show.Offer("Start", typist.StartEff);
            // With 5 of 12 letters revealed it is typing, and with 12 of 12 whole. An empty text
            // counts as whole, since 0 is not below 0.
            show.Watch(() => typist.targettext.Revealed < typist.targettext.LetterCount ? "typing" : "whole");
        }),
        Exhibit.Of<TextAnimation>("A line of a story. One that is too long for its box moves up as it is typed.", (line, show) =>
        {
            // Seven numbered copies of the story, one below the other, make a text long enough to
            // overflow the box and set off the upward movement.
            var story = string.Join('\n', Enumerable.Range(1, 7).Select(number => $"{number}. {Exhibit.Story}"));
            show.Offer("Play", () => line.PlayText(story));
            show.Watch(() => line.IsTyping ? "typing" : "whole");
        }),
        Exhibit.Of<TextNumAnimation>("Counts up while its last digits roll.", (counter, show) =>
        {
            // Both ends of the count are given, so every press starts again from 0, whatever the
            // label shows. The DONumber entry below differs: it starts from the number on its
            // label.
            show.Offer("Up", () => counter.SetNum(0, 12800, counter.endTxt, "+"));
            // Starts where Up ends, so that the two can be played in turn, and ends on fewer
            // digits.
            show.Offer("Down", () => counter.SetNum(12800, 300, counter.endTxt));
        }),
        new("DONumber", "Counts from the number that a label shows to another.", show =>
            show.Offer("Count", () => show.Part<Label>("Power").DONumber(1500, duration: 0.5f))),
        Exhibit.Of<TextScroll>("Runs a long line past, rests, and begins again."),
        Exhibit.Of<TextAlphaManage>("Swings a text's opacity along a curve.", (pulse, show) =>
            show.Watch(() => $"opacity {pulse.Node.Get<Label>()!.Alpha:0.0}")),
        Exhibit.Of<TextBackground>("A plate that is as large as its text.", (plate, show) =>
            show.Offer("Lengthen", () => plate.target!.Text = "字變長，襯底也跟著變長")),
        Exhibit.Of<TextImageAnchor>("An icon that stays at the end of its text.", (anchor, show) =>
            show.Offer("Lengthen", () => anchor.Node.Get<Label>()!.Text = "1,284,500")),
        Exhibit.Of<ColumnText>("Lines as columns, from the right or from the left.", (_, show) =>
            Array.ForEach(show.Node.GetAllBelow<ColumnText>(), columns => columns.SetText("潮退三里\n船行一日半"))),
        Exhibit.Of<TextFlow>("A light that runs along the edge of letters and icons.", (_, show) =>
            show.Offer("Glow", () => Array.ForEach(show.Node.GetAllBelow<TextFlow>(), rim => rim.SetGlowColor(Color.Red)))),
        Exhibit.Of<HandoverNote>("One of the predecessor's slips, to be read where one waits.", (note, show) =>
            show.Offer("Next", note.TurnOver)),
        Exhibit.Of<SetLabelSize>("Lets the texts below it shrink until they fit.", (texts, show) =>
            show.Offer("Fit", texts.ResetLabelSize)),
    ];
}
