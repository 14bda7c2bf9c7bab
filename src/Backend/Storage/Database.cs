using System.Globalization;
using System.Runtime.InteropServices;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace BrindleCove.Backend.Storage;

/// <summary>
/// SQL with its values beside it: what stands in braces in a statement travels as a parameter, never as part of the SQL.
/// One caller at a time.
/// </summary>
internal sealed class Database : IDisposable
{
    private readonly SqliteConnection _connection;

    /// <summary>By their SQL. The same few hundred statements are run all the time, and reading one takes longer than running it.</summary>
    private readonly Dictionary<string, SqliteCommand> _resting = [];
    private SqliteTransaction? _transaction;

    /// <param name="path">Null keeps everything in memory.</param>
    public Database(string? path)
    {
        _connection =
            new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path ?? ":memory:", Pooling = false }.ToString());
        _connection.Open();
    }

    public int Run(FormattableString sql) => Use(sql, command => command.ExecuteNonQuery());

    /// <summary>The first value of the first row, or the default where there is none.</summary>
    public T? Value<T>(FormattableString sql) =>
        Use(sql, command => command.ExecuteScalar() is { } value and not DBNull ? (T)value : default);

    public List<T> Rows<T>(FormattableString sql, Func<SqliteDataReader, T> read) => Use(sql, command =>
    {
        using var reader = command.ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    });

    /// <summary>All or nothing; nothing too if the result isn't to be kept. Waits while another process writes.</summary>
    public T InTransaction<T>(Func<T> work, Predicate<T>? keep = null)
    {
        using var transaction = _transaction = _connection.BeginTransaction();
        try
        {
            var result = work();
            if (keep?.Invoke(result) != false) transaction.Commit();
            return result;
        }
        finally
        {
            _transaction = null;
        }
    }

    /// <inheritdoc cref="InTransaction{T}"/>
    public void InTransaction(Action work) => InTransaction(() =>
    {
        work();
        return true;
    });

    /// <summary>The same for a part of a transaction.</summary>
    public T InSavepoint<T>(Func<T> work, Predicate<T> keep)
    {
        Run($"SAVEPOINT part");
        var isKept = false;
        try
        {
            var result = work();
            isKept = keep(result);
            return result;
        }
        finally
        {
            if (!isKept) Run($"ROLLBACK TO part");
            Run($"RELEASE part");
        }
    }

    /// <inheritdoc cref="InSavepoint{T}"/>
    public void InSavepoint(Action work) => InSavepoint(() =>
    {
        work();
        return true;
    }, _ => true);

    /// <summary>As a file would hold it.</summary>
    public byte[] ToBytes()
    {
        var copy = raw.sqlite3_serialize(_connection.Handle, "main", out var length, 0);
        try
        {
            var bytes = new byte[length];
            Marshal.Copy(copy, bytes, 0, bytes.Length);
            return bytes;
        }
        finally
        {
            raw.sqlite3_free(copy);
        }
    }

    public void Dispose()
    {
        foreach (var command in _resting.Values) command.Dispose();
        _connection.Dispose();
    }

    private T Use<T>(FormattableString sql, Func<SqliteCommand, T> run)
    {
        var command = _resting.Remove(sql.Format, out var known) ? known : Make(sql);
        for (var i = 0; i < sql.ArgumentCount; i++) command.Parameters[i].Value = sql.GetArgument(i) ?? DBNull.Value;
        command.Transaction = _transaction;
        T result;
        try
        {
            result = run(command);
        }
        catch
        {
            command.Dispose();
            throw;
        }
        if (!_resting.TryAdd(sql.Format, command)) command.Dispose(); // somebody ran the same within
        return result;
    }

    private SqliteCommand Make(FormattableString sql)
    {
        var command = _connection.CreateCommand();
        var names = new object[sql.ArgumentCount];
        for (var i = 0; i < names.Length; i++)
        {
            names[i] = "@p" + i.ToString(CultureInfo.InvariantCulture);
            command.Parameters.AddWithValue((string)names[i], DBNull.Value);
        }
        command.CommandText = string.Format(CultureInfo.InvariantCulture, sql.Format, names);
        return command;
    }
}
