namespace Qel;

public partial class HttpClient
{
    /// <summary>One answer: the HTTP status, or the client's own code when there was none, and the text.</summary>
    public delegate void RecvFunc(long res_code, string res_text);
}
