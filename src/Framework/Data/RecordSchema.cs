/*
 * Finds out by reflection, once for each record type, how its typed fields and their JSON texts
 * belong together and what a flat copy shares with its source. Of keeps one schema per type, whose
 * constructor makes a Mirror or a Content for each field concerned. WriteMirrors makes the texts
 * from the typed fields, and ReadMirrors goes the other way. SeparateContents works on the copy
 * alone and reaches nested records through their Clone.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;

namespace BrindleCove.Framework.Data;

/// <summary>What the fields of a record type say, looked up once: which are texts of others, and which a copy must not share.</summary>
internal sealed class RecordSchema
{
    /// <summary>
    /// Two threads may build the schema of one type at the same time, but only one is kept. Both
    /// would be alike, since a schema depends on nothing but the type.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, RecordSchema> Known = new();

    private readonly Mirror[] _mirrors;
    private readonly Content[] _contents;

    private RecordSchema(Type type)
    {
        var fields = type.GetFields(BindingFlags.Public | BindingFlags.Instance);
        _mirrors = [.. fields.Where(IsMirrored).Select(field => Mirror.Of(field, MirrorOf(field)))];
        // Numbers and other values are already the copy's own, and strings cannot change, so
        // neither needs separating. The text collections do, and are included.
        _contents = [.. fields.Where(field => !field.FieldType.IsValueType && field.FieldType != typeof(string)).Select(Content.Of)];
    }

    public static RecordSchema Of(Type type) => Known.GetOrAdd(type, static type => new RecordSchema(type));

    public void WriteMirrors(SerializableData record)
    {
        foreach (var mirror in _mirrors) mirror.Write(record);
    }

    public void ReadMirrors(SerializableData record)
    {
        foreach (var mirror in _mirrors) mirror.Read(record);
    }

    /// <summary>Replaces what a flat copy still shares with its source. Where the source has nothing, the copy gets an empty one.</summary>
    public void SeparateContents(SerializableData copy)
    {
        foreach (var content in _contents) content.Separate(copy);
    }

    private static bool IsMirrored(FieldInfo field) => field.IsDefined(typeof(MirroredInAttribute));

    /// <summary>
    /// The attribute has to name a public field of the type that declares the typed one, since
    /// GetField finds no others here.
    /// </summary>
    private static FieldInfo MirrorOf(FieldInfo field) =>
        field.DeclaringType!.GetField(field.GetCustomAttribute<MirroredInAttribute>()!.Field)!;

    /// <summary>
    /// Closes the open generic type over the arguments and passes the fields to its constructor:
    /// ListMirror&lt;&gt; with WispBuffData becomes a ListMirror&lt;WispBuffData&gt;.
    /// </summary>
    private static object Make(Type open, Type[] arguments, params object[] fields) =>
        Activator.CreateInstance(open.MakeGenericType(arguments), fields)!;

    private abstract class Mirror
    {
        /// <summary>
        /// The type of the text field decides: a list of strings, a dictionary of strings, or else
        /// a single text. Of a typed dictionary only the value type is taken, as its keys have to
        /// be strings.
        /// </summary>
        public static Mirror Of(FieldInfo typed, FieldInfo texts) => (Mirror)(
            texts.FieldType == typeof(List<string>) ? Make(typeof(ListMirror<>), typed.FieldType.GetGenericArguments(), typed, texts)
            : texts.FieldType == typeof(Dictionary<string, string>)
                ? Make(typeof(KeyedMirror<>), [typed.FieldType.GetGenericArguments()[1]], typed, texts)
            : Make(typeof(SingleMirror<>), [typed.FieldType], typed, texts));

        public abstract void Write(SerializableData record);
        public abstract void Read(SerializableData record);

        /// <summary>
        /// A collection that is null is an error and not an empty one; otherwise a damaged record
        /// would pass for one without entries.
        /// </summary>
        protected static T Existing<T>(FieldInfo field, SerializableData record) where T : class =>
            (T?)field.GetValue(record) ?? throw new JsonException($"{record.GetType().Name}.{field.Name} is null");
    }

    // Both directions build a new collection first, so that an entry that fails leaves the old one whole.
    private sealed class ListMirror<T>(FieldInfo typed, FieldInfo texts) : Mirror
    {
        public override void Write(SerializableData record) =>
            texts.SetValue(record, Existing<List<T>>(typed, record).ConvertAll(SaveJson.Write));

        public override void Read(SerializableData record) =>
            typed.SetValue(record, Existing<List<string>>(texts, record).ConvertAll(SaveJson.Read<T>));
    }

    private sealed class KeyedMirror<T>(FieldInfo typed, FieldInfo texts) : Mirror
    {
        public override void Write(SerializableData record) =>
            texts.SetValue(record, Convert(Existing<Dictionary<string, T>>(typed, record), SaveJson.Write));

        public override void Read(SerializableData record) =>
            typed.SetValue(record, Convert(Existing<Dictionary<string, string>>(texts, record), SaveJson.Read<T>));

        private static Dictionary<string, TTo> Convert<TFrom, TTo>(Dictionary<string, TFrom> entries, Func<TFrom, TTo> convert)
        {
            var converted = new Dictionary<string, TTo>(entries.Count);
            foreach (var (key, item) in entries) converted.Add(key, convert(item));
            return converted;
        }
    }

    /// <summary>
    /// Null on one side leaves the other as it was: a missing text does not wipe the typed value,
    /// nor a missing value the text.
    /// </summary>
    private sealed class SingleMirror<T>(FieldInfo typed, FieldInfo text) : Mirror where T : class
    {
        public override void Write(SerializableData record)
        {
            if (typed.GetValue(record) is T item) text.SetValue(record, SaveJson.Write(item));
        }

        public override void Read(SerializableData record)
        {
            if (text.GetValue(record) is string stored) typed.SetValue(record, SaveJson.Read<T>(stored));
        }
    }

    private abstract class Content(FieldInfo field)
    {
        /// <summary>
        /// The number of type arguments decides: none is a single object, one a list, two a
        /// dictionary with string keys. A field of another generic type, such as a set, would fail
        /// at the cast in CopyOf.
        /// </summary>
        public static Content Of(FieldInfo field)
        {
            var type = field.FieldType;
            if (!type.IsGenericType) return (Content)Make(typeof(Single<>), [type], field);
            var arguments = type.GetGenericArguments();
            return (Content)(
                arguments.Length == 1 ? Make(typeof(Items<>), arguments, field) : Make(typeof(Entries<>), [arguments[1]], field));
        }

        public void Separate(SerializableData copy) => field.SetValue(copy, CopyOf(field.GetValue(copy)));

        protected abstract object CopyOf(object? shared);

        /// <summary>
        /// Records and exchanges are cloned; everything else, null included, is passed on as it is.
        /// An item of another mutable class would therefore stay shared.
        /// </summary>
        protected static T CopyItem<T>(T item) => item switch
        {
            SerializableData record => (T)(object)record.Clone(),
            ExchangeData exchange => (T)(object)exchange.Clone(),
            _ => item,
        };
    }

    /// <summary>
    /// The type needs a public constructor without parameters, or making the schema already fails.
    /// </summary>
    private sealed class Single<T>(FieldInfo field) : Content(field) where T : new()
    {
        protected override object CopyOf(object? shared) => shared == null ? new T()! : CopyItem((T)shared)!;
    }

    private sealed class Items<T>(FieldInfo field) : Content(field)
    {
        protected override object CopyOf(object? shared)
        {
            if (shared == null) return new List<T>();
            var items = (List<T>)shared;
            var copy = new List<T>(items.Count);
            foreach (var item in items) copy.Add(CopyItem(item));
            return copy;
        }
    }

    private sealed class Entries<T>(FieldInfo field) : Content(field)
    {
        protected override object CopyOf(object? shared)
        {
            if (shared == null) return new Dictionary<string, T>();
            var entries = (Dictionary<string, T>)shared;
            var copy = new Dictionary<string, T>(entries.Count);
            foreach (var (key, item) in entries) copy.Add(key, CopyItem(item));
            return copy;
        }
    }
}
