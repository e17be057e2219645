/*
 * Turns the code of a web answer into a yes or no, or into a line for the player. ReceviceDec
 * finds a text id in Texts and then checks the loaded language data for that id, with a separate
 * fallback for each lookup.
 */
namespace Tideward.Net;

/// <summary>What the codes of the platform's answers mean to the player.</summary>
public static class WebCodeHandle
{
    /// <summary>
    /// Used when Texts knows the code but the language data lacks its text or is not loaded; the
    /// code goes along as an argument.
    /// </summary>
    private const int UnexplainedText = 10011466;

    /// <summary>
    /// Maps a code to a language text id. Code 10 leads to text 10010730, while 13 has no entry and
    /// is shown as "web_error_code:13".
    /// </summary>
    private static readonly Dictionary<int, int> Texts = new()
    {
        [-1] = 10010729,
        [10] = 10010730,
        [11] = 10010731,
        [12] = 10010732,
        [15] = 10010733,
        [21] = 10011308,
        [22] = 10010734,
        [30] = 10011309,
        [31] = 10011310,
        [32] = 10011311,
        [33] = 10011312,
        [40] = 10010735,
        [44] = 10011313,
        [45] = 10011314,
        [55] = 10010736,
        [58] = 10010737,
        [60] = 10010738,
        [61] = 10011315,
        [62] = 10010739,
        [63] = 10010740,
        [70] = 10011316,
        [71] = 10011317,
        [72] = 10011318,
        [73] = 10011319,
        [80] = 10011320,
        [81] = 10011321,
        [82] = 10011322,
        [83] = 10011323,
        [100] = 10010741,
        [101] = 10010742,
        [102] = 10010743,
        [103] = 10010744,
        [104] = 10010745,
        [105] = 10010746,
        [130] = 10010747,
        [131] = 10011324,
    };

    public static bool Recevice(int code) => code == 0;

    /// <summary>A platform can refuse for reasons that ours never has, and that no text explains.</summary>
    public static string ReceviceDec(int code) =>
        code == 0 ? "ok"
        : !Texts.TryGetValue(code, out var text) ? $"web_error_code:{code}"
        : LanguageDatas.instance.datas?.ContainsKey(text) == true ? DataTools.GetLanguageString(text)
        : DataTools.GetLanguageString(UnexplainedText, code);
}
