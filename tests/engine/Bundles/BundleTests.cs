using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Quarry.Engine.Tests.Bundles;

/// <summary>One remote bundle with one text, on a host of its own that counts what is asked of it.</summary>
public sealed class BundleTests : IDisposable
{
    private static readonly byte[] s_data = Encoding.UTF8.GetBytes("The road is closed.");

    private readonly string m_dataPath = Application.DataPath;
    private readonly SynchronizationContext? m_context = SynchronizationContext.Current;
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("quarry");
    private readonly HttpListener m_host = new();
    private readonly Catalog m_catalog;
    private int m_requests;

    public BundleTests()
    {
        GameLoop.Reset();
        Application.DataPath = m_folder.FullName;
        var bundle = new BundleInfo("Road", "Road.bundle", s_data.Length, Convert.ToHexStringLower(SHA256.HashData(s_data)), true, []);
        m_catalog = new Catalog("Remote", [bundle], [new AssetInfo("Sign", ".txt", "Road", 0, s_data.Length, [])]) { Location = StartHost() };
        Assets.Add(m_catalog);
    }

    private string StoredFile => Path.Combine(m_folder.FullName, "Bundles", m_catalog.Bundles[0].Hash);

    [Fact]
    public void A_bundle_is_fetched_once_and_survives_a_restart()
    {
        Assert.Equal(s_data.Length, Assets.DownloadSize("Sign"));
        Assert.Equal("The road is closed.", Load());
        StartAgain();
        Assert.Equal(0, Assets.DownloadSize("Sign"));
        Assert.Equal("The road is closed.", Load());
        Assert.Equal(1, m_requests);
    }

    [Theory]
    [InlineData("The road")]
    [InlineData("The road is opened.")]
    [InlineData(null)]
    public void A_damaged_file_is_fetched_again_by_the_same_load(string? damaged)
    {
        Load();
        StartAgain();
        File.Delete(StoredFile);
        if (damaged != null) File.WriteAllText(StoredFile, damaged);
        else Directory.CreateDirectory(StoredFile);
        Assert.Equal("The road is closed.", Load());
        Assert.Equal(2, m_requests);
    }

    [Fact]
    public void A_failed_download_is_tried_again()
    {
        var location = m_catalog.Location;
        m_catalog.Location = "no address";
        Assert.Throws<BundleFetchException>(Load);
        m_catalog.Location = location;
        Assert.Equal("The road is closed.", Load());
    }

    public void Dispose()
    {
        SynchronizationContext.SetSynchronizationContext(m_context);
        m_host.Close();
        GameLoop.Reset();
        Application.DataPath = m_dataPath;
        m_folder.Delete(recursive: true);
    }

    private static string? Load()
    {
        MainThread.Adopt();
        var loading = Assets.LoadAsync<TextAsset>("Sign");
        for (var end = DateTime.UtcNow.AddSeconds(60); !loading.IsCompleted && DateTime.UtcNow < end;)
        {
            GameLoop.RunFrame(0.001f);
            Thread.Sleep(1);
        }
        Assert.True(loading.IsCompleted);
        return loading.GetAwaiter().GetResult()?.Text;
    }

    private void StartAgain()
    {
        GameLoop.Reset();
        Assets.Add(m_catalog);
    }

    private string StartHost()
    {
        for (var port = 21000; ; port++)
        {
            try
            {
                m_host.Prefixes.Clear();
                m_host.Prefixes.Add($"http://127.0.0.1:{port}/");
                m_host.Start();
                _ = Task.Run(Serve);
                return $"http://127.0.0.1:{port}/";
            }
            catch (HttpListenerException) when (port < 21100)
            {
                // Another program uses this port: tries the next one.
            }
        }
    }

    private async Task Serve()
    {
        while (m_host.IsListening)
        {
            var request = await m_host.GetContextAsync();
            m_requests++;
            request.Response.Close(s_data, willBlock: false);
        }
    }
}
