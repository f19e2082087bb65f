using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.Json;
using Engine;
using proto;
using Quarn;

namespace Paperlight;

public partial class OfflineManager
{
    /// <summary>
    /// The files of the save in use: enciphered records under names that tell nothing. One that is damaged gives way to that of the save
    /// before, or else to what stands in for it.
    /// </summary>
    private sealed class SaveFolder(SaveGenerations saves)
    {
        /// <summary>What not every player has, nor every server knows: a new save takes them from the one before.</summary>
        private static readonly string[] optionalFiles =
            [KEY_OFFLINE_USER_FAVORITE_CARD, KEY_OFFLINE_RUNGAME_BEST_SCORE, KEY_OFFLINE_EVENT_CEREMONY];

        private readonly HashSet<string> damagedFiles = [];

        /// <summary>What stands in for the files that are lost.</summary>
        private readonly Dictionary<string, IRecord> replacements = [];

        /// <summary>The folder of a save that is being written.</summary>
        private string? unfinishedFolder;

        internal string Place => unfinishedFolder ?? saves.Newest;

        /// <summary>The disk has refused to read it. No record is read then: whoever plays unsaved begins as a newcomer.</summary>
        internal bool IsUnreadable { get; set; }

        internal bool HasDamage => damagedFiles.Count > 0;

        /// <summary>Whether something can be read in a file of a save.</summary>
        internal static bool IsWhole(byte[] content)
        {
            try
            {
                using var json = JsonDocument.Parse(Decipher(content));
                return true;
            }
            catch (Exception error) when (error is not OutOfMemoryException)
            {
                return false;
            }
        }

        internal string Locate(string name)
        {
            var (h1, h3, h4) = (Hash.GetHashCode(name, 0), Hash.GetHashCode(name, 3), Hash.GetHashCode(name, 1));
            var h2 = StableHash.Of(name);
            var file = default(AsciiString);
            foreach (var (value, digits) in new[]
            {
                (h1 & 255, 2), (h2 & 255, 2), (h3, 8), (h4, 8), (h4 & 255, 2), (h3 & 255, 2), (h2, 8), (h1, 8), (h1 << 1, 8), (h2 << 2, 8),
                ((h3 >> 1) & 255, 2), ((h4 >> 2) & 255, 2), (h4 >> 2, 8),
            })
            {
                // The name holds 64 digits; what comes after them is dropped.
                file.AppendHex((uint)value, digits, '0');
            }
            return Path.Combine(Place, file.ToString());
        }

        internal bool Has(string name) => File.Exists(Locate(name));

        /// <summary>Some save of the player has it whole.</summary>
        internal bool HasWhole(string name) => FindWhole(name) is not null;

        /// <summary>The last load has found a damaged copy of it.</summary>
        internal bool IsDamaged(string name) => damagedFiles.Contains(name);

        internal bool IsReplaced(string name) => replacements.ContainsKey(name);

        internal void Write(string name, IRecord record) => Write(name, Json.Write(record));

        internal void Write(string name, string text) => saves.Write(Locate(name), Encoding.UTF8.GetBytes(AES2.EncryptRJ256(text)));

        /// <summary>Gives the number of rows, each key once.</summary>
        internal int WriteRows<T, K, D>(string name, RowList<T, K, D> list, T[]? rows, bool evenEmpty = false)
            where T : class, IRecord
            where K : notnull
        {
            if (rows is not { Length: > 0 } && !evenEmpty && !Has(name))
                return 0;
            list.SetList(rows ?? []);
            Write(name, $"{{\"datas\":[{string.Join(',', list.Select(Json.Write))}]}}");
            return list.Count;
        }

        internal string ReadText(string name) => SafeFile.Read(Locate(name)) is { } content ? Decipher(content) : "";

        /// <summary>From the newest save of this player that has the file whole; null when none has.</summary>
        internal T? Read<T>(string name)
            where T : class, IRecord, new()
        {
            if (IsUnreadable)
                return null;
            var path = Locate(name);
            return SafeFile.Read(path, saves.FindEarlier(Path.GetFileName(path)), content =>
            {
                // It counts as damaged until it has been read whole.
                var isNew = damagedFiles.Add(name);
                var record = Json.Read<T>(Decipher(content));
                if (record is not null && isNew)
                    damagedFiles.Remove(name);
                return record;
            });
        }

        internal T ReadOr<T>(string name, Func<T> replace)
            where T : class, IRecord, new()
        {
            if (Read<T>(name) is { } record)
                return record;
            record = replace();
            if (!optionalFiles.Contains(name))
                damagedFiles.Add(name);
            if (damagedFiles.Contains(name))
                Replace(name, record);
            return record;
        }

        internal T[] ReadRows<T>(string name, T[] otherwise)
            where T : class, IRecord, new() =>
            Has(name) ? ReadOr(name, () => new SavedRows<T> { datas = otherwise ?? [] }).datas : otherwise;

        internal void Delete(string name) => saves.Delete(Locate(name));

        /// <summary>Lets a record stand in for a file that is lost.</summary>
        internal void Replace(string name, IRecord record) => replacements[name] = record;

        /// <summary>Writes over what is damaged. It must lie elsewhere too by then.</summary>
        internal void Mend()
        {
            foreach (var (name, record) in replacements)
                Write(name, record);
        }

        /// <summary>To be called before it is loaded again.</summary>
        internal void ForgetDamage()
        {
            damagedFiles.Clear();
            replacements.Clear();
        }

        /// <summary>All that is written meanwhile makes a new save. The one before stays in use until that is whole.</summary>
        internal void Renew(int player, Action write)
        {
            try
            {
                unfinishedFolder = saves.Begin();
                write();
                if (player == saves.Player)
                    Inherit();
                saves.Commit(player);
            }
            finally
            {
                unfinishedFolder = null;
            }
        }

        private static string Decipher(byte[] content) => AES2.DecryptRJ256(Encoding.UTF8.GetString(content));

        private void Inherit()
        {
            foreach (var name in optionalFiles.Where(name => !Has(name)))
            {
                if (FindWhole(name) is { } content)
                    saves.Write(Locate(name), content);
            }
        }

        /// <summary>The file as it is in the newest save that has it whole.</summary>
        private byte[]? FindWhole(string name)
        {
            var file = Path.GetFileName(Locate(name));
            return saves.FindEarlier(file).Prepend(Path.Combine(saves.Newest, file)).Select(SafeFile.Read)
                .FirstOrDefault(static content => content is not null && IsWhole(content));
        }
    }
}
