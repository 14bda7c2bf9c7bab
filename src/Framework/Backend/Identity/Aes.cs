using System.Buffers;
using System.Security.Cryptography;
using System.Text;
using Cipher = System.Security.Cryptography.Aes;

namespace BrindleCove.Framework.Backend.Identity;

/// <summary>AES in CBC mode. Keys have 16, 24 or 32 bytes, vectors 16; enciphered texts travel as Base64.</summary>
public static class Aes
{
    public static string Encrypt(string plainText, byte[] password, byte[] initialVector) =>
        Encrypt(Encoding.UTF8.GetBytes(plainText), password, initialVector);

    public static string Encrypt(byte[] plainBytes, byte[] password, byte[] initialVector)
    {
        using var cipher = Cipher.Create();
        cipher.Key = password;
        // A whole save would be large garbage
        var cipherBytes = ArrayPool<byte>.Shared.Rent(cipher.GetCiphertextLengthCbc(plainBytes.Length));
        try
        {
            return Convert.ToBase64String(cipherBytes, 0, cipher.EncryptCbc(plainBytes, initialVector, cipherBytes));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(cipherBytes);
        }
    }

    public static byte[] EncryptToBytes(string plainText, byte[] password, byte[] initialVector) =>
        EncryptToBytes(Encoding.UTF8.GetBytes(plainText), password, initialVector);

    public static byte[] EncryptToBytes(byte[] plainBytes, byte[] password, byte[] initialVector)
    {
        using var cipher = Cipher.Create();
        cipher.Key = password;
        return cipher.EncryptCbc(plainBytes, initialVector);
    }

    /// <summary>Also reads a text whose "+" became blanks on its way through an address.</summary>
    public static string Decrypt(string cipherText, byte[] password, byte[] initialVector) =>
        Decrypt(Convert.FromBase64String(cipherText.Replace(' ', '+')), password, initialVector);

    public static string Decrypt(byte[] cipherBytes, byte[] password, byte[] initialVector) =>
        Encoding.UTF8.GetString(DecryptToBytes(cipherBytes, password, initialVector)).TrimEnd('\0');

    /// <param name="cipherText">The beginning of one. Its length is a multiple of 64 letters, which hold three whole blocks.</param>
    public static byte[] DecryptStart(ReadOnlySpan<char> cipherText, byte[] password, byte[] initialVector)
    {
        using var cipher = Cipher.Create();
        cipher.Key = password;
        return cipher.DecryptCbc(Convert.FromBase64String(cipherText.ToString()), initialVector, PaddingMode.None);
    }

    /// <summary>The result is as long as the cipher: what was enciphered, then zeros.</summary>
    public static byte[] DecryptToBytes(byte[] cipherBytes, byte[] password, byte[] initialVector)
    {
        using var cipher = Cipher.Create();
        cipher.Key = password;
        var plainBytes = new byte[cipherBytes.Length];
        cipher.DecryptCbc(cipherBytes, initialVector, plainBytes);
        return plainBytes;
    }
}
