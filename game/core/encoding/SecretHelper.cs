/*
 * Encrypts and decrypts whole messages in memory. Both directions build a new cipher for each call
 * from the key in the current ProgramSettings, so a changed setting takes effect with the next
 * message. Decrypt skips the leading block without looking at it.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Tideward.Core;

/// <summary>The cipher of the server's stream framing: one unused random block, then AES-128 in ECB mode.</summary>
public static class SecretHelper
{
    private const int BlockSize = 16;

    public static byte[] GetKey()
    {
        var settings = ProgramSettings.Current;
        if (settings is { cipherKeyLow: 0, cipherKeyHigh: 0 })
            throw new CryptographicException($"{ProgramSettings.FileName} sets no cipher key.");
        var key = new byte[BlockSize];
        // The low half fills bytes 0 to 7 and the high half 8 to 15, lowest byte first on any
        // machine.
        BinaryPrimitives.WriteInt64LittleEndian(key, settings.cipherKeyLow);
        BinaryPrimitives.WriteInt64LittleEndian(key.AsSpan(sizeof(long)), settings.cipherKeyHigh);
        return key;
    }

    public static byte[] Encrypt(byte[] msg)
    {
        using var cipher = CreateCipher();
        return [.. RandomNumberGenerator.GetBytes(BlockSize), .. cipher.EncryptEcb(msg, PaddingMode.PKCS7)];
    }

    public static byte[] Decrypt(byte[] buff)
    {
        // PKCS7 adds at least one byte, so even an empty message makes 16 + 16 = 32 bytes.
        if (buff.Length < 2 * BlockSize)
            throw new CryptographicException("The message is shorter than its first block and its padding.");
        using var cipher = CreateCipher();
        return cipher.DecryptEcb(buff.AsSpan(BlockSize), PaddingMode.PKCS7);
    }

    private static Aes CreateCipher()
    {
        var key = GetKey();
        var cipher = Aes.Create();
        cipher.Key = key;
        return cipher;
    }
}
