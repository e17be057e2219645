/*
 * Spells a number by joining the language texts of its digits and of ten.
 */
namespace Tideward.Data;

/// <summary>Numbers in words.</summary>
public static class Numerals
{
    private const int TenText = 10010661, OneText = 10023014;

    extension(DataTools)
    {
        /// <summary>From 1 to 99.</summary>
        public static string GetChinaeseNummber(int number)
        {
            var (tens, ones) = Math.DivRem(number, 10);
            // 15 gives ten, five with no leading one; 20 gives two, ten.
            return (tens > 1 ? Digit(tens) : "") + (tens > 0 ? DataTools.GetLanguageString(TenText) : "")
                + (ones > 0 ? Digit(ones) : "");
        }
    }

    /// <summary>
    /// Needs the texts for 1 to 9 at consecutive ids.
    /// </summary>
    private static string Digit(int digit) => DataTools.GetLanguageString(OneText + digit - 1);
}
